// A release of the Android app, with the ways in which the office offers it.
import { byServer, flag, id, int, many, one, record, text, textOr, texts } from '../record.ts';

export const DownloadLink = record('DownloadLink', {
  /** One of `UpdateLinkKind`. */
  kind: textOr(''),
  label: textOr(''),
  url: textOr(''),
  enabled: flag(),
});
export type DownloadLink = ReturnType<typeof DownloadLink.read>;

const ApkFile = record('ApkFile', {
  /** In bytes. */
  fileSize: int(),
});

export const Release = record('Release', {
  id,
  /** As people read it, such as 1.0.54. */
  version: textOr(''),
  versionCode: int(),
  description: textOr(''),
  /** What is new, one line each. */
  changeLog: texts(),
  // Switched and sent by themselves: a form that was open for long takes nothing back.
  isActive: byServer(flag()),
  forceUpdate: byServer(flag()),
  apkAttachmentId: byServer(text),
  apkAttachment: byServer(one(() => ApkFile)),
  downloadLinks: many(() => DownloadLink),
});
export type Release = ReturnType<typeof Release.read>;
