// A release of the Android app, with the ways in which the office offers it.
import { flag, id, int, many, record, text, textOr, texts } from '../record.ts';

export const DownloadLink = record('DownloadLink', {
  /** One of `UpdateLinkKind`. */
  kind: textOr(''),
  label: textOr(''),
  url: textOr(''),
  enabled: flag(),
});
export type DownloadLink = ReturnType<typeof DownloadLink.read>;

export const Release = record('Release', {
  id,
  /** As people read it, such as 1.0.54. */
  version: textOr(''),
  versionCode: int(),
  description: textOr(''),
  /** What is new, one line each. */
  changeLog: texts(),
  isActive: flag(),
  forceUpdate: flag(),
  apkAttachmentId: text,
  apkFileSize: int(),
  downloadLinks: many(() => DownloadLink),
});
export type Release = ReturnType<typeof Release.read>;
