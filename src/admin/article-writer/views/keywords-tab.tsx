// What people search for, and how much an article about it would be worth.
import { useState } from 'react';
import {
  type EditedRecords,
  filterBy,
  type OwnFieldProps,
  openRecordForm,
  RecordList,
  useFilters,
  useRecords,
} from '#admin/common/index.ts';
import { ArticleKeyword, keywordStatuses } from '#core/model/records/article-writing.ts';
import { words } from '#core/model/words.ts';
import { chooseFile } from '#core/platform/choose-file.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { StatusChip, type StatusChipProps } from '#core/ui/cards/status-chip.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { clusterName, keywordStatusTexts, reasonText, scoreTone } from '../logic/names.ts';
import { clustersProvider, importKeywords, keywordTable } from '../store/research.ts';
import { ScoreExplainer } from './score-explainer.tsx';

/**
 * Becomes { 1: [...], 2: [...], up to 6 }, with the three languages for each tier. The keys of an
 * object are texts, so '3' has to be turned back into 3 before it is compared or stored. The
 * filter and the form share this table, so a further tier added to the array appears in both.
 */
const tiers = Object.fromEntries(
  [1, 2, 3, 4, 5, 6].map((tier) => [tier, [`سطح ${tier}`, `Tier ${tier}`, `المستوى ${tier}`] as const]),
);

/**
 * The list, the form and the query all work from this one description. TierField and Breakdown are
 * read while the object is being built, although they are declared further down. That works
 * because they are function declarations; as const arrows they would throw here. Opportunity may
 * be a const, as row is called later, when the module has loaded.
 */
const keywords: EditedRecords<ArticleKeyword> = {
  path: 'admin/article/ai/keyword',
  right: { read: 'article_ai_menu', write: 'article_ai_keyword' },
  table: keywordTable,
  record: ArticleKeyword,
  // Turns a keyword into what a row shows: the opportunity as its face, the keyword as title, the
  // figures as detail and the chips below. It is a plain function and gets t handed in, so it must
  // not call hooks itself.
  row: ({ keyword, cluster, tier, status, searchVolume, kd, score }, t) => {
    // A chip that doesn't apply is left as false in its place and is skipped at drawing, so the
    // order of the others never shifts. The tier is tested against null and the cluster against
    // the empty text, as these are their forms of not being set. The label is the key of the chip.
    const chips: readonly (StatusChipProps | false)[] = [
      {
        label: t(`سئو ${score.seoScore}`, `SEO ${score.seoScore}`, `SEO ${score.seoScore}`),
        variant: scoreTone(score.seoScore),
      },
      {
        label: t(`ژئو ${score.geoScore}`, `GEO ${score.geoScore}`, `GEO ${score.geoScore}`),
        variant: scoreTone(score.geoScore),
      },
      cluster !== '' && { label: clusterName(cluster, t) },
      tier !== null && { label: t(`سطح ${tier}`, `Tier ${tier}`, `المستوى ${tier}`) },
      {
        label: t(...keywordStatusTexts[status]),
        variant: status === 'planned' ? 'info' : status === 'covered' ? 'success' : 'neutral',
      },
      score.noData && { label: t('بدون داده', 'No data', 'لا بيانات') },
      score.conflictSlug !== null && {
        label: t('مقاله دارد', 'Has an article', 'لها مقالة'),
        variant: 'warning',
        icon: 'warning_amber',
      },
    ];
    // Keeps unknown apart from zero: a volume of 0 with a kd of null reads 'Volume 0, KD -'.
    const known = (value: number | null) => (value === null ? '-' : `${value}`);
    // When the score says that there is no data, the detail line is dropped as a whole; the chip
    // for it is then the one hint.
    return {
      face: { view: <Opportunity score={score.opportunity} /> },
      title: keyword,
      detail: score.noData
        ? undefined
        : t(
            `حجم ${known(searchVolume)}، سختی ${known(kd)}`,
            `Volume ${known(searchVolume)}, KD ${known(kd)}`,
            `الحجم ${known(searchVolume)}، الصعوبة ${known(kd)}`,
          ),
      below: (
        <div className="flex flex-wrap gap-6">
          {chips.map((chip) => chip && <StatusChip key={chip.label} {...chip} />)}
        </div>
      ),
    };
  },
  empty: {
    icon: 'key',
    title: ['هنوز کلمه‌ای نیست', 'No keywords yet', 'لا توجد كلمات بعد'],
    message: [
      'کلمه‌ها را دستی اضافه کن یا یک فایل JSON وارد کن.',
      'Add keywords manually or import a JSON file.',
      'أضف الكلمات يدويًا أو استورد ملف JSON.',
    ],
  },
  deleting: { done: ['کلمه حذف شد', 'Keyword deleted', 'حُذفت الكلمة'] },
  form: {
    new: ['کلمه‌ی تازه', 'New keyword', 'كلمة جديدة'],
    edit: ['ویرایش کلمه', 'Edit keyword', 'تعديل الكلمة'],
    fields: [
      { kind: 'text', name: 'keyword', label: ['کلمه‌ی کلیدی', 'Keyword', 'الكلمة المفتاحية'], required: true },
      { kind: 'number', name: 'searchVolume', label: ['حجم جست‌وجو در ماه', 'Search volume', 'حجم البحث'] },
      { kind: 'number', name: 'kd', label: ['سختی (KD)', 'Difficulty (KD)', 'الصعوبة (KD)'] },
      { kind: 'number', name: 'cpc', decimal: true, label: ['هزینه‌ی هر کلیک', 'CPC', 'تكلفة النقرة'] },
      { kind: 'text', name: 'intent', label: ['هدف جست‌وجو', 'Search intent', 'نية البحث'] },
      { kind: 'text', name: 'cluster', latin: true, label: ['موضوع', 'Cluster', 'المجال'] },
      { kind: 'own', View: TierField },
      { kind: 'switch', name: 'isQuestion', label: ['سؤال است', 'Is a question', 'هي سؤال'] },
      { kind: 'text', name: 'serpNotes', lines: 3, label: ['یادداشت نتایج گوگل', 'SERP notes', 'ملاحظات نتائج البحث'] },
      { kind: 'choice', name: 'status', label: ['وضعیت', 'Status', 'الحالة'], options: keywordStatusTexts },
      { kind: 'own', View: Breakdown },
    ],
  },
};

/** The main figure of a keyword. */
const Opportunity = ({ score }: { score: number }) => {
  const t = useTexts();
  // Two tones have a colour of their own here, and any other that scoreTone gives falls back to
  // the muted text. The cast is needed to look up a tone that the small table may not have.
  const tone = { success: 'text-success', warning: 'text-warning' }[scoreTone(score) as string] ?? 'text-text-muted';
  return (
    <span
      className={`grid size-44 place-items-center rounded-12 bg-surface-muted text-title-medium font-black ${tone}`}
      title={t('فرصت', 'Opportunity', 'الفرصة')}
    >
      {t(`${score}`, `${score}`, `${score}`)}
    </span>
  );
};

/**
 * A field of the form with its own look. It holds no state: the tier is read from the record, and
 * a press hands the new one to change.
 */
function TierField({ record: { tier }, change }: OwnFieldProps<ArticleKeyword>) {
  const t = useTexts();
  return (
    <div className="flex flex-col gap-8">
      <PartHeading>{t('اولویت', 'Tier', 'الأولوية')}</PartHeading>
      <div className="flex flex-wrap gap-8">
        {Object.entries(tiers).map(([value, label]) => {
          // The value is a text from the keys of tiers, so it is made a number first: '3' matches
          // a tier of 3. A tier of null matches none, and no button is marked. Pressing the marked
          // one sends null, which is the way to take a tier off again.
          const isChosen = Number(value) === tier;
          return (
            <AppButton
              key={value}
              label={t(...label)}
              onPress={() => change({ tier: isChosen ? null : Number(value) })}
              selected={isChosen}
              size="sm"
              variant={isChosen ? 'primary' : 'light'}
            />
          );
        })}
      </div>
    </div>
  );
}

/** How the figures came about, as they were when the form was opened. */
function Breakdown({ record: { id, score } }: OwnFieldProps<ArticleKeyword>) {
  // Stands before the early return because hooks have to run in the same order at each drawing.
  const t = useTexts();
  // A keyword that has no id yet has nothing to explain. One without reasons is left out too, so
  // the heading never stands above an empty list.
  if (!id || score.reasons.length === 0) return null;
  return (
    <section className="flex flex-col gap-6">
      <PartHeading>{t('امتیاز از کجا آمده', 'Score breakdown', 'تفصيل النتيجة')}</PartHeading>
      <ul className="flex flex-col gap-4 text-caption text-text-secondary">
        {score.reasons.map((reason) => (
          <li key={reason.code}>{reasonText(reason, t)}</li>
        ))}
      </ul>
    </section>
  );
}

export function KeywordsTab() {
  const t = useTexts();
  // Kept as typed, so the field shows spaces as they are entered. It is trimmed where it is used,
  // and a search of spaces alone counts as none.
  const [sought, setSought] = useState('');
  // The clusters are given as a provider, since they depend on the keywords that are loaded. Tiers
  // and statuses are fixed tables. The statuses are built from keywordStatuses, so that list
  // decides which ones are offered and in what order, and each needs its texts.
  const filter = useFilters([
    { kind: 'pick', key: 'cluster', label: ['موضوع', 'Cluster', 'المجال'], options: clustersProvider, isAbove: true },
    { kind: 'pick', key: 'tier', label: ['اولویت', 'Tier', 'الأولوية'], options: tiers, isAbove: true },
    {
      kind: 'pick',
      key: 'status',
      label: ['وضعیت', 'Status', 'الحالة'],
      options: Object.fromEntries(keywordStatuses.map((status) => [status, keywordStatusTexts[status]])),
      isAbove: true,
    },
  ]);
  // The search joins the filters in one query. ' car ' looks for keywords like 'car', and a blank
  // search spreads an empty text, which adds nothing.
  const list = useRecords(keywords, {
    ...filter.query,
    ...(sought.trim() && filterBy('keyword', 'like', sought.trim())),
  });
  // The view for no hits is given just when a filter or a search is set; otherwise this is false.
  // An empty table is thus not mistaken for a search that found nothing. The record form opens in
  // two ways: without a keyword from the add button, and with the pressed one from the list.
  return (
    <RecordList
      emptyView={
        (filter.isFiltered || sought.trim() !== '') && (
          <EmptyNotice
            title={t('کلمه‌ای با این فیلتر نیست', 'No keywords match this filter', 'لا كلمات تطابق هذا المرشّح')}
          />
        )
      }
      header={
        <div className="flex flex-col gap-12 pb-12">
          <ScoreExplainer hasKeywords />
          <AppTextField
            clearable
            hint={t('جست‌وجوی کلمه', 'Search keyword', 'ابحث عن كلمة')}
            keyboardType="search"
            onChanged={setSought}
            prefixIcon="search"
            value={sought}
          />
          <CollapsibleSection icon="tune" title={t('فیلترها', 'Filters', 'عوامل التصفية')}>
            {filter.bar}
          </CollapsibleSection>
          <div className="flex flex-wrap gap-8">
            <AppButton icon="add" label={t(...words.add)} onPress={() => void openRecordForm(keywords)} />
            <AppButton
              icon="upload_file"
              label={t('وارد کردن فایل JSON', 'Import JSON file', 'استيراد ملف JSON')}
              onPress={() => void importFile()}
              variant="outline"
            />
          </div>
        </div>
      }
      list={list}
      onPress={(keyword) => void openRecordForm(keywords, keyword)}
      records={keywords}
    />
  );
}

/**
 * Stands outside the component and so uses tr in place of the useTexts hook, which can't be called
 * here. It goes through choosing, parsing, sending and telling, and leaves at the first step that
 * doesn't succeed.
 */
async function importFile() {
  const file = await chooseFile({ accept: '.json,application/json' });
  // Closing the file dialog without a choice is no error, so it ends without a message.
  if (!file) return;
  let document: unknown;
  // Reading and parsing share one try, so a file that can't be read gives the same message as one
  // that isn't JSON. The request stays outside, because its failures have a message of their own.
  try {
    document = JSON.parse(await file.text());
  } catch {
    showToast({ kind: 'danger', title: tr('این فایل JSON نیست', 'This file isn’t JSON', 'هذا الملف ليس JSON') });
    return;
  }
  // The change of the keyword table is noted within importKeywords, so nothing has to be reloaded
  // from here.
  const answer = await importKeywords(document as object);
  // A refused import comes back as an answer and not as an exception. This check must stay before
  // the value is taken apart, as the counts belong to a successful answer.
  if (!answer.ok) return showErrorToast(answer.error);
  const { inserted, updated, skipped } = answer.value;
  // Tells all three counts, zeros included, so skipped entries don't go unnoticed: 3, 1 and 2 read
  // '3 inserted, 1 updated, 2 skipped'.
  showToast({
    kind: 'success',
    title: tr(
      `${inserted} تازه، ${updated} به‌روزشده، ${skipped} ردشده`,
      `${inserted} inserted, ${updated} updated, ${skipped} skipped`,
      `${inserted} مضافة، ${updated} محدّثة، ${skipped} متجاوزة`,
    ),
  });
}
