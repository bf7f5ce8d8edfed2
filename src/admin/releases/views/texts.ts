/*
 * Gives the release views one shared set of words and icons, so that a kind of link or an audience
 * reads the same in a row, a card and a sheet. Texts are triples in the order Persian, English,
 * Arabic, which the views spread into their translating function; a changed order would show the
 * wrong language. A link travels through wayOf to its entry in ways, while a store is looked up
 * there directly. Nothing here holds state.
 */
import type { UpdateLinkKind } from '#core/model/enums.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { DownloadLink } from '#core/model/records/release.ts';
import { linkKindOf } from '#core/model/releases.ts';
import { storeNames } from '#core/model/store-names.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';

/** How addresses begin; in every language it is read from left to right. */
export const [http, https] = ['\u2066http://\u2069', '\u2066https://\u2069'] as const;

export const activeName: TextTriple = ['فعال', 'Active', 'نشط'];

/**
 * What the views need to show one kind of link: name is the full wording, short the one for tight
 * places such as chips.
 */
interface Way {
  readonly icon: IconName;
  readonly name: TextTriple;
  readonly short: TextTriple;
  /** What the button in the app says when the office gave it no title. */
  readonly button: TextTriple;
}

/**
 * Shared by the apk and url ways, so a button without a title reads the same for both.
 */
const direct: TextTriple = ['دانلود مستقیم', 'Direct download', 'تنزيل مباشر'];

/**
 * The stores have one name each, used in full and in short alike.
 */
const { bazaar, myket } = storeNames;
const ownLink: TextTriple = ['لینک دلخواه', 'Custom link', 'رابط مخصص'];

/** The ways to get a release. */
export const ways: Readonly<Record<UpdateLinkKind, Way>> = {
  apk: {
    icon: 'download',
    name: ['فایل APK روی سرور وارنو', 'APK on the Varnu server', 'ملف APK على خادم وارنو'],
    short: direct,
    button: direct,
  },
  bazaar: {
    icon: 'storefront',
    name: bazaar,
    short: bazaar,
    button: ['به‌روزرسانی از بازار', 'Update via Bazaar', 'التحديث عبر بازار'],
  },
  myket: {
    icon: 'shop',
    name: myket,
    short: myket,
    button: ['دریافت از مایکت', 'Get it on Myket', 'التحديث عبر مايكت'],
  },
  url: { icon: 'link', name: ownLink, short: ownLink, button: direct },
};

/**
 * A kind that linkKindOf does not know is shown as a custom link, so a row can still be drawn for
 * it.
 */
export const wayOf = ({ kind }: Pick<DownloadLink, 'kind'>): Way => ways[linkKindOf(kind) ?? 'url'];

/**
 * Bazaar is the one kind shown to everyone. The others, and undefined too, get the narrower
 * wording.
 */
export const whoSees = (kind: UpdateLinkKind | undefined): TextTriple =>
  kind === 'bazaar'
    ? ['به همه نشان داده می‌شود', 'Shown to everyone', 'يظهر للجميع']
    : ['فقط برای نصب‌های خارج از بازار', 'Only for installs outside Bazaar', 'فقط للتثبيتات من خارج بازار'];

export const noFileYet: TextTriple = ['هنوز APK آپلود نشده', 'No APK uploaded yet', 'لم يُرفع ملف APK بعد'];

/**
 * The keys are fixed, not a loose record, so a view that asks for another audience does not
 * compile.
 */
export const audienceNames: { readonly store: TextTriple; readonly direct: TextTriple } = {
  store: ['کاربران بازار', 'Bazaar users', 'مستخدمو بازار'],
  direct: ['نصب‌های مستقیم', 'Direct installs', 'التثبيتات المباشرة'],
};
