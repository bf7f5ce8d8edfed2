// All articles of the blog, the latest change first.
import { filterBy, RecordsPage, type StaffRecords } from '#admin/common/index.ts';
import { formatJalaliDateLong, formatJalaliDateTime } from '#core/model/jalali.ts';
import type { AppLanguage, Texts } from '#core/model/language.ts';
import { Article, articleStatuses } from '#core/model/records/article.ts';
import { relativeTimeText } from '#core/model/relative-time.ts';
import { words } from '#core/model/words.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { now } from '#core/platform/phone.ts';
import { StatusChip, type StatusChipProps } from '#core/ui/cards/status-chip.tsx';
import { table } from '../store/articles.ts';
import { Thumbnail } from './pictures/thumbnail.tsx';
import { byMachine, statusLooks } from './texts.ts';

/**
 * Gives the one date that matters for the status. A published or scheduled article that lacks its
 * own date falls through to the last edit. With no date at all the result is undefined, which the
 * row drops from its facts.
 */
function whenOf({ status, publishedAt, scheduledAt, updatedAt }: Article, t: Texts, language: AppLanguage) {
  if (status === 'published' && publishedAt) return formatJalaliDateLong(publishedAt, language);
  if (status === 'scheduled' && scheduledAt) {
    const time = formatJalaliDateTime(scheduledAt, language);
    return t(`انتشار ${time}`, `Publishes ${time}`, `تُنشر ${time}`);
  }
  if (!updatedAt) return;
  const time = relativeTimeText(updatedAt, language, now());
  return t(`ویرایش ${time}`, `Edited ${time}`, `عُدّلت ${time}`);
}

/**
 * Tells the shared records page how articles are fetched, which right guards them and how a row
 * looks. ListScreen adds the search, the filters and the sorting.
 */
const articles: StaffRecords<Article> = {
  path: 'admin/article',
  right: 'article',
  table,
  record: Article,
  row: (article, t, language) => {
    const { title, status, coverId, readingMinutes, viewCount, aiGenerated, featured } = article;
    // The label is taken out because it is a triple that still has to go through t; the rest of
    // the look is handed to the chip as it is.
    const { label, ...look } = statusLooks[status];
    // The status chip is always there, the other two only where they apply. Entries that are false
    // are skipped when drawing. The translated label serves as key, so no two chips of a row may
    // share one.
    const chips: readonly (StatusChipProps | false)[] = [
      { ...look, label: t(...label) },
      aiGenerated && { label: t(...byMachine), variant: 'primary', icon: 'auto_awesome' },
      featured && { label: t('ویژه', 'Featured', 'مميزة'), variant: 'gold', icon: 'star' },
    ];
    // Comparing with 0 gives false and not the number, so no stray 0 can appear. A published
    // article with 5 minutes and 12 views reads as its date, "5 min" and "12 views" with dots
    // between; a draft with 0 minutes shows only when it was edited. Views are shown for published
    // articles alone.
    const facts = [
      whenOf(article, t, language),
      readingMinutes > 0 && t(`${readingMinutes} دقیقه`, `${readingMinutes} min`, `${readingMinutes} د`),
      status === 'published' && t(`${viewCount} بازدید`, `${viewCount} views`, `${viewCount} مشاهدة`),
    ];
    return {
      face: { view: <Thumbnail id={coverId} /> },
      title: title.trim() || t(...words.untitled),
      detail: facts.filter(Boolean).join(' · '),
      below: (
        <div className="flex flex-wrap gap-6">
          {chips.map((chip) => chip && <StatusChip key={chip.label} {...chip} />)}
        </div>
      ),
    };
  },
  empty: {
    icon: 'article',
    title: ['هنوز مقاله‌ای ننوشته‌ای', 'No articles yet', 'لا توجد مقالات بعد'],
    message: [
      'اولین مقاله را بنویس؛ با انتشارش وبلاگ سایت فعال می‌شود.',
      'Write the first one. Publishing it switches the website blog on.',
      'اكتب أول مقالة؛ نشرها يفعّل مدونة الموقع.',
    ],
  },
  deleting: { done: ['مقاله حذف شد', 'Article deleted', 'تم حذف المقالة'] },
};

/**
 * Also used with "new" in place of an id, which EditorScreen takes as an article that has no
 * record yet.
 */
const open = (id: string) => void pushRoute(`/app/admin/articles/${id}`);

/**
 * The minus in the sort key puts the latest change first. The status filter is built from
 * articleStatuses and statusLooks, so a new status turns up there by itself, with the same label
 * as on the chips.
 */
export const ListScreen = () => (
  <RecordsPage
    add={{ label: ['مقاله‌ی تازه', 'New article', 'مقالة جديدة'], run: () => open('new') }}
    filters={[
      {
        kind: 'segments',
        key: 'status',
        label: ['وضعیت', 'Status', 'الحالة'],
        options: Object.fromEntries(articleStatuses.map((status) => [status, statusLooks[status].label])),
        isAbove: true,
      },
      { kind: 'switch', key: 'aiGenerated', label: byMachine, query: filterBy('aiGenerated', 'eq', 'true') },
    ]}
    onPress={({ id }) => open(id)}
    query={{ sort: '-updatedAt' }}
    records={articles}
    search={{
      fields: 'title,summary',
      hint: ['جست‌وجو در عنوان و چکیده', 'Search titles and summaries', 'ابحث في العناوين والملخصات'],
    }}
  />
);
