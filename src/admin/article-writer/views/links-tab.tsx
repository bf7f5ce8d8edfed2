// Pages of the site to which articles may lead: those that the office names, and every published article.
import { useAtomValue } from 'jotai';
import { type EditedRecords, RecordSection } from '#admin/common/index.ts';
import { AnswerView } from '#core/live/answer-view.tsx';
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { textOf } from '#core/model/json.ts';
import { listOf } from '#core/model/lenient-fields.ts';
import { ArticleLink, linkKinds } from '#core/model/records/article-writing.ts';
import { words } from '#core/model/words.ts';
import { ask } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { useTexts } from '#core/state/language.ts';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { linkKindTexts } from '../logic/names.ts';

/**
 * The picker in the form offers these kinds. 'article' is left out here, yet a record that carries
 * it can still be shown, because the row looks its name up in linkKindTexts by whatever kind it
 * has.
 */
const chosenByHand = linkKinds.filter((kind) => kind !== 'article');

/**
 * RecordSection gets its path, rights, row, notices and form from this one description. The fixed
 * texts are stored as triples of Persian, English and Arabic instead of finished strings, so the
 * constant can live outside the component and needs no hook.
 */
const links: EditedRecords<ArticleLink> = {
  path: 'admin/article/ai/link',
  right: { read: 'article_ai_menu', write: 'article_ai_link' },
  table: 'article-link',
  record: ArticleLink,
  // A disabled link of kind 'page' gets two chips, its kind and 'Disabled', and is faded; an
  // enabled one has the kind alone. The address stands in bdi so that its left-to-right text does
  // not disturb the order of the Persian or Arabic around it.
  row: ({ title, url, kind, enabled }, t) => ({
    face: 'link',
    title,
    detail: <bdi>{url}</bdi>,
    chips: [{ label: t(...linkKindTexts[kind]) }, ...(enabled ? [] : [{ label: t('غیرفعال', 'Disabled', 'معطّل') }])],
    isFaded: !enabled,
  }),
  empty: {
    icon: 'link',
    title: ['هنوز لینکی نیست', 'No links yet', 'لا توجد روابط بعد'],
    message: [
      'لینک‌هایی که مدل هنگام نوشتن مقاله می‌تواند به کار ببرد.',
      'Links the model can use while writing an article.',
      'روابط يمكن للنموذج استخدامها أثناء كتابة مقالة.',
    ],
  },
  deleting: { done: ['لینک حذف شد', 'Link deleted', 'حُذف الرابط'] },
  form: {
    new: ['لینک تازه', 'New link', 'رابط جديد'],
    edit: ['ویرایش لینک', 'Edit link', 'تعديل الرابط'],
    // The starting kind has to be one that the picker offers, so 'article' would not do here.
    start: () => ({ kind: 'page' }),
    fields: [
      { kind: 'text', name: 'title', label: words.title, required: true },
      { kind: 'text', name: 'url', latin: true, label: ['نشانی لینک', 'Link URL', 'عنوان الرابط'], required: true },
      { kind: 'text', name: 'anchor', label: ['متن لینک، اختیاری', 'Anchor text, optional', 'نص الرابط، اختياري'] },
      { kind: 'text', name: 'description', lines: 3, label: ['توضیح', 'Description', 'الوصف'] },
      {
        kind: 'pick',
        name: 'kind',
        label: ['نوع', 'Kind', 'النوع'],
        options: Object.fromEntries(chosenByHand.map((kind) => [kind, linkKindTexts[kind]])),
      },
      { kind: 'step', name: 'priority', label: ['اولویت', 'Priority', 'الأولوية'], most: 100 },
      { kind: 'switch', name: 'enabled', label: ['فعال', 'Enabled', 'مفعّل'] },
    ],
  },
};

/**
 * The url is also the React key of its row below, so two items with one url would clash.
 */
interface CatalogueItem {
  readonly title: string;
  readonly url: string;
}

/**
 * Bound to the table 'article', not to 'article-link' as the records above are, since this list
 * follows the articles.
 */
const articlesProvider = serverSnapshot<readonly CatalogueItem[]>({
  // The reader comes before the path: it takes the untyped answer and keeps just a title and a url
  // of each item, both read as text.
  load: () =>
    ask(
      (told) => listOf(told, ({ title, url }) => ({ title: textOf(title), url: textOf(url) })),
      '/admin/article/ai/link/catalog',
    ),
  freshFor: 0,
  table: 'article',
});

/**
 * The two halves have separate sources. RecordSection is given the links description and a sort
 * order, while the lower list is read-only and comes from articlesProvider; an empty answer there
 * gives a notice instead of an empty frame.
 */
export function LinksTab() {
  const t = useTexts();
  // This hook gives no setter, so the retry button writes 'now' to the same atom through
  // appStore(). Both have to mean the same store, or a retry would not reach this view.
  const articles = useAtomValue(articlesProvider);
  return (
    <div className="flex flex-col gap-24">
      <RecordSection
        query={{ sort: '-priority' }}
        records={links}
        title={t('لینک‌های سایت', 'Site Links', 'روابط الموقع')}
      />
      <section>
        <SectionHeading
          detail={t(
            'خودکار از مقاله‌های منتشرشده ساخته می‌شود.',
            'Generated automatically from published articles.',
            'تُنشأ تلقائيًا من المقالات المنشورة.',
          )}
          title={t('مقاله‌های منتشرشده', 'Published articles', 'المقالات المنشورة')}
        />
        <AnswerView
          notOfferedText={t('فهرستی نیست', 'No list', 'لا توجد قائمة')}
          onRetry={() => void appStore().set(articlesProvider, 'now')}
          snapshot={articles}
        >
          {(items) =>
            items.length === 0 ? (
              <EmptyNotice
                title={t('هنوز مقاله‌ای منتشر نشده', 'No published articles yet', 'لا توجد مقالات منشورة بعد')}
              />
            ) : (
              <ul className="divide-y divide-border rounded-16 border border-border bg-surface px-14">
                {items.map(({ title, url }) => (
                  <li className="py-10" key={url}>
                    <p className="truncate text-body font-bold" dir="auto">
                      {title}
                    </p>
                    <p className="truncate text-caption text-text-muted" dir="ltr">
                      {url}
                    </p>
                  </li>
                ))}
              </ul>
            )
          }
        </AnswerView>
      </section>
    </div>
  );
}
