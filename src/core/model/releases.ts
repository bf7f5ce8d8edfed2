// Which ways to get a release of the Android app are offered, and to whom. Who came from a store is never sent past it.
import { type UpdateAudience, UpdateLinkKind } from './enums.ts';
import { textOf } from './json.ts';
import type { TextTriple } from './language.ts';
import type { DownloadLink, Release } from './records/release.ts';

export type AppStoreName = 'bazaar' | 'myket';

/** The app's pages in the stores. */
export type StorePages = Readonly<Record<AppStoreName, string>>;

export const usualStorePages: StorePages = {
  bazaar: 'https://cafebazaar.ir/app/ir.varnudex.app',
  myket: 'https://myket.ir/app/ir.varnudex.app',
};

export const storeDomains: Readonly<Record<AppStoreName, string>> = { bazaar: 'cafebazaar.ir', myket: 'myket.ir' };

export interface UpdateOffer {
  readonly kind: UpdateLinkKind;
  /** Empty when the button says what its kind says. */
  readonly label: string;
  /** Without a host for what our own server has. */
  readonly url: string;
  /** In bytes; 0 when unknown. */
  readonly size: number;
}

export interface OfferedRelease extends Pick<Release, 'id' | 'version' | 'description' | 'changeLog' | 'forceUpdate'> {
  /** At least one. */
  readonly links: readonly UpdateOffer[];
}

export const linkKindOf = (value: unknown): UpdateLinkKind | undefined => {
  const name = textOf(value).toLowerCase();
  return UpdateLinkKind.find((kind) => kind === name);
};

/** An address that a browser opens and that hides nobody's name and password. */
function isWebAddress(text: string): boolean {
  const url = text.length <= 2048 && !/\s/.test(text) ? URL.parse(text) : null;
  return !!url && /^https?:$/.test(url.protocol) && url.host !== '' && url.username === '' && url.password === '';
}

/** Nobody is led out of a store by its own button. */
export function isStorePage(store: AppStoreName, text: string): boolean {
  const domain = storeDomains[store];
  const { protocol, hostname } = isWebAddress(text) ? new URL(text) : {};
  return protocol === 'https:' && (hostname === domain || hostname?.endsWith(`.${domain}`) === true);
}

export type LinkError = 'labelRequired' | 'labelTooLong' | 'urlInvalid';

export const longestLabel = 40;
export const mostLinks = 8;

export function linkErrorOf({ kind, label, url }: DownloadLink): LinkError | undefined {
  const length = [...label.trim()].length;
  if (length > longestLabel) return 'labelTooLong';
  if (linkKindOf(kind) !== 'url') return;
  if (length === 0) return 'labelRequired';
  return isWebAddress(url.trim()) ? undefined : 'urlInvalid';
}

/** Each of our own ways once, and others beside them. */
export function areLinksValid(links: readonly DownloadLink[]): boolean {
  const fixed = links.map(({ kind }) => linkKindOf(kind)).filter((kind) => kind !== 'url');
  return links.length <= mostLinks && new Set(fixed).size === fixed.length && !links.some(linkErrorOf);
}

/** In the order of the office. */
function offersOf(release: Release, audience: UpdateAudience, pages: StorePages): readonly UpdateOffer[] {
  const { id, apkAttachmentId, apkAttachment, downloadLinks } = release;
  return downloadLinks.flatMap((link): UpdateOffer[] => {
    const kind = linkKindOf(link.kind);
    if (!link.enabled || !kind || (audience === 'store' && kind !== 'bazaar')) return [];
    const label = link.label.trim();
    const url = link.url.trim();
    switch (kind) {
      case 'apk':
        return apkAttachmentId
          ? [{ kind, label, url: `/api/v1/android-version/${id}/apk`, size: apkAttachment?.fileSize ?? 0 }]
          : [];
      case 'url':
        return isWebAddress(url) ? [{ kind, label: label || new URL(url).host, url, size: 0 }] : [];
      default:
        return [{ kind, label, url: pages[kind], size: 0 }];
    }
  });
}

/** The release as people of this audience see it; undefined when it is not for them. */
export function releaseFor(release: Release, audience: UpdateAudience, pages: StorePages): OfferedRelease | undefined {
  const offers = offersOf(release, audience, pages);
  const { id, version, description, forceUpdate } = release;
  const changeLog = release.changeLog.filter((line) => line.trim() !== '');
  return offers.length > 0 ? { id, version, description, changeLog, forceUpdate, links: offers } : undefined;
}

/** Whether anybody of this audience hears of it once it is active. */
export const reaches = (release: Release, audience: UpdateAudience): boolean =>
  releaseFor(release, audience, usualStorePages) !== undefined;

export const highestVersionCode = 1_000_000;

/** What is wrong with the number that people read, such as 1.0.54. */
export const versionProblem = (version: string): TextTriple | undefined =>
  /^\d+\.\d+(?:\.\d+)?$/.test(version)
    ? undefined
    : [
        'نسخه دو یا سه عدد است که نقطه میانشان می‌آید، مثل ۱.۰.۵۵',
        'A version is two or three numbers with points between them, such as 1.0.55',
        'الإصدار رقمان أو ثلاثة تفصل بينها نقاط، مثل 1.0.55',
      ];

/** Above 0 when the first is newer; "1.0.54.0" and "1.0.54" are the same. */
export function compareVersions(one: string, other: string): number {
  const [a, b] = [one, other].map((version) => version.split(/[.+]/, 3).map((part) => Number.parseInt(part, 10) || 0));
  for (const place of [0, 1, 2]) {
    const difference = (a![place] ?? 0) - (b![place] ?? 0);
    if (difference !== 0) return difference;
  }
  return 0;
}
