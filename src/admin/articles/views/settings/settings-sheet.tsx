// What belongs to an article besides its text: its address, its cover, and how search engines show it. Each change is in the
// draft at once; only the cover goes to the server by itself.
import { type ReactNode, useState } from 'react';
import { useEditorState } from '#admin/editor/index.ts';
import { slugOf } from '#core/model/articles.ts';
import { localizedDigits } from '#core/model/format.ts';
import type { Article } from '#core/model/records/article.ts';
import { words } from '#core/model/words.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { WordsField } from '#core/ui/fields/words-field.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { siteAddress } from '../../store/articles.ts';
import type { Desk } from '../desk.ts';
import { settingsText } from '../texts.ts';
import { CoverTab } from './cover-tab.tsx';

/**
 * The same three keys stand in the segments and in the conditions of SettingsSheet. A new tab
 * needs both, or it can be picked and shows nothing.
 */
type Tab = 'details' | 'cover' | 'seo';

/**
 * The sheet gives nothing back when it closes, since the tabs write into the desk's editor while
 * it is open. Callers name a tab to land on it directly; without one it opens on the details.
 */
export const openSettings = (desk: Desk, tab: Tab = 'details') =>
  showAppSheet<void>(() => <SettingsSheet desk={desk} first={tab} />);

function SettingsSheet({ desk, first }: { desk: Desk; first: Tab }) {
  const t = useTexts();
  // The given tab only seeds this state. From then on the segments decide, and a later change of
  // the prop would not move the sheet.
  const [tab, setTab] = useState(first);
  return (
    <AppSheetFrame steady title={t(...settingsText)}>
      <div className="flex flex-col gap-16">
        <SegmentedFilter
          onChanged={setTab}
          segments={[
            { key: 'details', label: t('جزئیات', 'Details', 'التفاصيل') },
            { key: 'cover', label: t('جلد', 'Cover', 'الغلاف') },
            { key: 'seo', label: t('سئو', 'SEO', 'السيو') },
          ]}
          selectedKey={tab}
        />
        {tab === 'details' && <DetailsTab {...desk} />}
        {tab === 'cover' && <CoverTab desk={desk} />}
        {tab === 'seo' && <SeoTab {...desk} />}
      </div>
    </AppSheetFrame>
  );
}

/** How much of a text fits; more is allowed. */
function useCounter() {
  const t = useTexts();
  const language = useLanguage();
  // Only reports and never refuses: a summary of 620 characters reads "620 / 500" and stays. The
  // hard limits are the larger numbers that the fields hand to cut.
  return (text: string, most: number) =>
    t(
      `${text.length} از ${most}`,
      `${text.length} / ${most}`,
      `${text.length} من ${localizedDigits(`${most}`, language)}`,
    );
}

/**
 * Array.from splits by code points, so a cut cannot leave half of a surrogate pair: cut('a😀b', 2)
 * gives 'a😀'. A plain slice on the string would break the emoji there.
 */
const cut = (text: string, most: number) => Array.from(text).slice(0, most).join('');
/**
 * Used both for the helper text and for the slice that drops further tags. The helper text spells
 * the number out in three languages, so a new limit has to be written there too.
 */
const mostTags = 20;

/**
 * Shows what the draft holds and sends each edit back as a change of a single key. The fields keep
 * no copy of their own here, so whatever is cut on the way in is also what they show next.
 */
function DetailsTab({ editor }: Desk) {
  const t = useTexts();
  const counter = useCounter();
  // The draft is what is being edited; the record is what the address is compared with and may be
  // absent, hence the optional access below.
  const { draft, record } = useEditorState(editor);
  const change = (changes: Partial<Article>) => editor.edit(changes);
  // Worked out from the whole draft, not read from typedSlug. The same result feeds the hint, the
  // address under the field and the warning, so these three agree. The warning appears only for a
  // published record whose slug differs from this one.
  const slug = slugOf(draft);
  return (
    <>
      <AppTextField
        helperText={decodeURIComponent(siteAddress(slug)).replace(/^https?:\/\//, '')}
        hint={slug}
        label={t('نشانی (اسلاگ)', 'Slug (URL)', 'الرابط (Slug)')}
        onChanged={(typedSlug) => change({ typedSlug })}
        value={draft.typedSlug}
      />
      {record?.status === 'published' && slug !== record.slug && (
        <Warning>
          {t(
            'اگر نشانی مقاله‌ی منتشرشده عوض شود، لینک‌های قبلی کار نمی‌کنند.',
            'Changing a live article’s slug breaks existing links to it.',
            'تغيير رابط مقالة منشورة يعطّل الروابط الحالية إليها.',
          )}
        </Warning>
      )}
      <AppTextField
        helperText={`${t(
          'روی کارت مقاله در وبلاگ دیده می‌شود.',
          'Shown on the article’s card in the blog.',
          'يظهر على بطاقة المقالة في المدونة.',
        )} ${counter(draft.summary, 500)}`}
        label={t('چکیده', 'Summary', 'الملخص')}
        maxLines={4}
        onChanged={(summary) => change({ summary: cut(summary, 1000) })}
        value={draft.summary}
      />
      <WordsField
        helperText={
          draft.tags.length >= mostTags
            ? t('بیش از ۲۰ برچسب نمی‌شود.', '20 tags are the limit.', '20 وسمًا هو الحد.')
            : undefined
        }
        hint={t('برچسب را بنویس و Enter بزن', 'Type a tag and press Enter', 'اكتب وسمًا واضغط Enter')}
        label={t('برچسب‌ها', 'Tags', 'الوسوم')}
        onChanged={(tags) => change({ tags: tags.slice(0, mostTags) })}
        value={draft.tags}
      />
      <SwitchRow
        onChanged={(featured) => change({ featured })}
        subtitle={t('بالای وبلاگ نشان داده می‌شود.', 'Shown at the top of the blog.', 'تظهر في أعلى المدونة.')}
        title={t('مقاله‌ی ویژه', 'Featured article', 'مقالة مميزة')}
        value={draft.featured}
      />
    </>
  );
}

/**
 * The icon must not shrink, or a message that wraps over several lines would squeeze it.
 */
const Warning = ({ children }: { children: ReactNode }) => (
  <p className="flex items-start gap-8 text-caption leading-[1.6] text-warning">
    <Icon className="shrink-0" name="warning_amber" size={18} />
    {children}
  </p>
);

/**
 * The preview and both fields read the same draft, so the preview follows the typing. An empty SEO
 * field is stored empty, and the title or summary steps in only for display; later changes to
 * those therefore still show through.
 */
function SeoTab({ editor }: Desk) {
  const t = useTexts();
  const counter = useCounter();
  const { draft } = useEditorState(editor);
  const { seoTitle, seoDescription, title, summary } = draft;
  // The URL constructor has no base here and throws on a relative address, so siteAddress has to
  // give an absolute one, with its scheme.
  const address = new URL(siteAddress(slugOf(draft)));
  // Builds the breadcrumb: the path /blog/my-post becomes the host, then "blog", then "my-post".
  // The filter drops the empty piece before the first slash, and decoding turns percent-escapes
  // back into readable letters.
  const steps = [address.host, ...decodeURIComponent(address.pathname).split('/').filter(Boolean)];
  // The inner trim comes before the fallback, so a description of blanks alone counts as empty and
  // gives way to the summary. The outer trim is for the summary itself; if nothing remains, the
  // paragraph is left out.
  const shownSummary = (seoDescription.trim() || summary).trim();
  return (
    <>
      <section className="rounded-16 border border-border bg-surface p-14">
        <h3 className="flex items-center gap-6 text-caption text-text-muted">
          <Icon name="travel_explore" size={16} />
          {t('پیش‌نمایش گوگل', 'Google preview', 'معاينة غوغل')}
        </h3>
        <p className="truncate pt-8 text-caption text-text-secondary" dir="ltr">
          {steps.join(' › ')}
        </p>
        <p className="truncate text-body-large text-link" dir="auto">
          {(seoTitle.trim() || title).trim() || t(...words.untitled)}
        </p>
        {shownSummary && (
          <p className="line-clamp-2 text-caption leading-[1.6] text-text-muted" dir="auto">
            {shownSummary}
          </p>
        )}
      </section>
      <AppTextField
        helperText={`${t(
          'خالی بگذار تا عنوان مقاله بیاید.',
          'Leave empty to use the article title.',
          'اتركه فارغًا ليُستخدم عنوان المقالة.',
        )} ${counter(seoTitle, 70)}`}
        hint={title}
        label={t('عنوان سئو', 'SEO title', 'عنوان السيو')}
        onChanged={(next) => editor.edit({ seoTitle: cut(next, 140) })}
        value={seoTitle}
      />
      <AppTextField
        helperText={`${t(
          'خالی بگذار تا چکیده بیاید.',
          'Leave empty to use the summary.',
          'اتركه فارغًا ليُستخدم الملخص.',
        )} ${counter(seoDescription, 160)}`}
        hint={summary}
        label={t('توضیح متا', 'Meta description', 'وصف ميتا')}
        maxLines={3}
        onChanged={(next) => editor.edit({ seoDescription: cut(next, 360) })}
        value={seoDescription}
      />
    </>
  );
}
