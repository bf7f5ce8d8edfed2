// What a new release brings, and the ways to get it.
import type { UpdateLinkKind } from '#core/model/enums.ts';
import { fileSizeText } from '#core/model/file-size.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { OfferedRelease, UpdateOffer } from '#core/model/releases.ts';
import { words } from '#core/model/words.ts';
import { haptic } from '#core/platform/phone.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { openExternalLink } from '#core/ui/buttons/external-link.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { NotesBox } from '#core/ui/cards/notes-box.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';

/** @param isPreview for the office, which looks at what people will see */
export const showUpdateSheet = (release: OfferedRelease, isPreview = false): Promise<void> =>
  showAppSheet<void>(() => <UpdateSheet isPreview={isPreview} release={release} />);

/**
 * The order is Persian, English, Arabic, the order in which the sheet spreads these words into
 * t(...required). Swapping two of them would show the wrong language without a type error.
 */
export const required: TextTriple = ['الزامی', 'Required', 'إلزامي'];

/**
 * One text for both the apk and the url row below, so those two buttons read alike and differ only
 * in their icon. The const assertion keeps it a tuple of exactly three; as a plain string array it
 * would not fit a TextTriple.
 */
const direct = ['دانلود مستقیم', 'Direct download', 'تنزيل مباشر'] as const;
/**
 * The Record type demands a row for each UpdateLinkKind, so a new kind does not compile until it
 * has an icon and a label here. noteFor has no such check: a kind it does not ask about gets the
 * direct note. The label is a fallback, used when a link brings none of its own.
 */
const ways: Readonly<Record<UpdateLinkKind, { readonly icon: IconName; readonly label: TextTriple }>> = {
  apk: { icon: 'download', label: direct },
  bazaar: { icon: 'storefront', label: ['به‌روزرسانی از بازار', 'Update via Bazaar', 'التحديث عبر بازار'] },
  myket: { icon: 'storefront', label: ['دریافت از مایکت', 'Get it on Myket', 'التحديث عبر مايكت'] },
  url: { icon: 'open_in_new', label: direct },
};

/** What happens after a tap depends on where the ways lead: into one store, into several, past them, or both. */
const notes = {
  bazaar: [
    'با زدن این دکمه صفحه‌ی «وارنو» در کافه‌بازار باز می‌شود و به‌روزرسانی از همان‌جا انجام می‌شود.',
    'This opens the Varnu page on Cafe Bazaar, where the update is installed.',
    'سيؤدي هذا إلى فتح صفحة «وارنو» في كافه بازار حيث يتم تثبيت التحديث.',
  ],
  stores: [
    'با زدن این دکمه صفحه‌ی «وارنو» در همان فروشگاه باز می‌شود و به‌روزرسانی از همان‌جا انجام می‌شود.',
    'This opens the Varnu page in that app store, where the update is installed.',
    'سيؤدي هذا إلى فتح صفحة «وارنو» في ذلك المتجر حيث يتم تثبيت التحديث.',
  ],
  direct: [
    'با زدن این دکمه صفحه‌ی دانلود در مرورگر باز می‌شود. برای نصب، ممکن است لازم باشد اجازه‌ی «نصب از منابع ناشناس» را به مرورگر بدهید.',
    'This opens the download page in your browser. To install, you may need to allow the browser to install unknown apps.',
    'سيؤدي هذا إلى فتح صفحة التنزيل في المتصفح. للتثبيت، قد تحتاج إلى السماح للمتصفح بتثبيت تطبيقات غير معروفة.',
  ],
  directOrBazaar: [
    'می‌توانید نسخه‌ی جدید را مستقیم دانلود کنید یا از کافه‌بازار به‌روزرسانی کنید. در دانلودِ مستقیم، نصب با مرورگر انجام می‌شود و ممکن است لازم باشد اجازه‌ی «نصب از منابع ناشناس» را بدهید.',
    'You can download the new version directly, or update from Cafe Bazaar. With the direct download your browser installs the file, so you may need to allow it to install unknown apps.',
    'يمكنك تنزيل الإصدار الجديد مباشرة أو التحديث من كافيه بازار. في التنزيل المباشر يقوم المتصفح بالتثبيت، وقد تحتاج إلى السماح له بتثبيت تطبيقات غير معروفة.',
  ],
  directOrStores: [
    'می‌توانید نسخه‌ی جدید را مستقیم دانلود کنید یا از فروشگاه به‌روزرسانی کنید. در دانلودِ مستقیم، نصب با مرورگر انجام می‌شود و ممکن است لازم باشد اجازه‌ی «نصب از منابع ناشناس» را بدهید.',
    'You can download the new version directly, or update from the app store. With the direct download your browser installs the file, so you may need to allow it to install unknown apps.',
    'يمكنك تنزيل الإصدار الجديد مباشرة أو التحديث من المتجر. في التنزيل المباشر يقوم المتصفح بالتثبيت، وقد تحتاج إلى السماح له بتثبيت تطبيقات غير معروفة.',
  ],
} as const satisfies Record<string, TextTriple>;

/**
 * Picks one note for the whole list, by which kinds occur in it; their order and number play no
 * part. An apk link with a bazaar link gives directOrBazaar, bazaar with myket gives stores, and a
 * lone url gives direct.
 */
function noteFor(links: readonly UpdateOffer[]): TextTriple {
  // A set, because several links of one kind count once: two apk links and one myket link leave
  // just apk and myket, hence directOrStores.
  const kinds = new Set(links.map(({ kind }) => kind));
  const isDirect = kinds.has('apk') || kinds.has('url');
  // Has to come before the bazaar check. The stores texts name no shop, so they suit myket alone
  // as well as myket beside bazaar; asked the other way round, a list with both would get a note
  // that speaks of Cafe Bazaar only.
  if (kinds.has('myket')) return isDirect ? notes.directOrStores : notes.stores;
  if (kinds.has('bazaar')) return isDirect ? notes.directOrBazaar : notes.bazaar;
  return notes.direct;
}

/**
 * The order of links is the order of the buttons, and the first one alone gets the primary look.
 * An empty label falls back to the text in ways, and a size of 0 leaves out the file size line. In
 * a preview the link buttons work as they do for everybody; only a chip is added and the last
 * button says close instead of later. Here forceUpdate adds a chip and leaves that last button in
 * place.
 */
function UpdateSheet({ release, isPreview }: { release: OfferedRelease; isPreview: boolean }) {
  const t = useTexts();
  // Needed beside t because fileSizeText is given the language itself, not a set of three texts.
  const language = useLanguage();
  const close = useCloseSheet();
  const { version, description, changeLog, forceUpdate, links } = release;
  // Every kind of link takes this same way out, since only its url is used. A bare path such as
  // /files/new.apk gets the origin of the current page in front, while a full address keeps its
  // own host. Text that cannot be parsed as an address makes the URL constructor throw.
  const open = ({ url }: UpdateOffer) => {
    haptic('light');
    // Our own files are named without a host.
    openExternalLink(new URL(url, location.origin).href);
    // Comes last, so a link that throws while it is being resolved or opened leaves the sheet on
    // screen with its other buttons.
    close();
  };
  // The description is tested trimmed but shown as it came, with its line breaks kept, so text of
  // nothing but spaces draws no empty paragraph. Each line of changeLog serves as its own React
  // key, and a link's key joins kind and url, so lines, and such pairs, are expected to differ
  // within one release.
  return (
    <AppSheetFrame title={t('به‌روزرسانی', 'Update', 'تحديث')}>
      <div className="flex flex-col gap-16">
        <div className="flex flex-wrap items-center gap-12">
          <IconTile icon="system_update" />
          <div className="min-w-0 grow basis-[9rem]">
            <h3 className="font-bold">
              {t('نسخه‌ی جدیدی در دسترس است', 'A new version is available', 'يتوفر إصدار جديد')}
            </h3>
            <p className="text-body text-text-muted">
              {/* Beside Persian digits the letter would read as one more of them, a seven. */}
              <bdi dir="ltr">v{version}</bdi>
            </p>
          </div>
          <div className="flex flex-wrap gap-6">
            {isPreview && <StatusChip label={t('پیش‌نمایش', 'Preview', 'معاينة')} variant="info" />}
            {forceUpdate && <StatusChip label={t(...required)} variant="danger" />}
          </div>
        </div>
        {description.trim() && (
          <p className="text-body whitespace-pre-line" dir="auto">
            {description}
          </p>
        )}
        {changeLog.length > 0 && (
          <section className="flex flex-col gap-8">
            <h3 className="font-bold">{t('تازه‌ها در این نسخه', 'What’s new', 'الجديد في هذا الإصدار')}</h3>
            <ul className="flex flex-col gap-8">
              {changeLog.map((line) => (
                <li className="flex items-start gap-8 text-body" key={line}>
                  <Icon className="mt-2 shrink-0 text-success" name="check_circle" size={18} />
                  <bdi>{line}</bdi>
                </li>
              ))}
            </ul>
          </section>
        )}
        <NotesBox notes={[t(...noteFor(links))]} />
        <div className="flex flex-col gap-10">
          {links.map((link, index) => (
            <div className="flex flex-col gap-4 text-center" key={`${link.kind} ${link.url}`}>
              <AppButton
                fullWidth
                icon={ways[link.kind].icon}
                label={link.label || t(...ways[link.kind].label)}
                onPress={() => open(link)}
                variant={index === 0 ? 'primary' : 'outline'}
              />
              {link.size > 0 && (
                <p className="text-caption text-text-muted">
                  {t('حجم فایل: ', 'File size: ', 'حجم الملف: ')}
                  <bdi>{fileSizeText(link.size, language)}</bdi>
                </p>
              )}
            </div>
          ))}
          <AppButton
            fullWidth
            label={isPreview ? t(...words.close) : t(...words.later)}
            onPress={() => close()}
            variant="ghost"
          />
        </div>
      </div>
    </AppSheetFrame>
  );
}
