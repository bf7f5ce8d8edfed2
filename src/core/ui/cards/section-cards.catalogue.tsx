/*
 * Shows the building blocks of sections and lists with sample texts: titled cards, grouped rows,
 * facts, the row of an empty card and the sheet that explains a number. Each export stands alone
 * and takes its words from useTexts, so the samples follow the language.
 */
import { useTexts } from '#core/state/language.ts';
import { GroupedListCard } from '../lists/grouped-list-card.tsx';
import { ExplainSheetBody } from '../messages/explain-sheet-body.tsx';
import { AccentEdgeOverlay } from '../motion/decorations.tsx';
import { colorOf } from '../theme/palette.ts';
import { EmptyCardRow } from './empty-card-row.tsx';
import { FactList } from './fact-list.tsx';
import { StatusChip } from './status-chip.tsx';
import { TitledCard } from './titled-card.tsx';

/**
 * Stands in for every handler here, so the buttons can be pressed without effect.
 */
const press = () => {};

/**
 * The same body twice: once under a bare title, once with an icon and a chip at the end of the
 * heading.
 */
export const Sections = () => {
  const t = useTexts();
  const body = t('بدنه‌ی بخش', 'What the section tells', 'محتوى القسم');
  return (
    <div className="flex flex-col gap-16">
      <TitledCard title={t('تاریخچه', 'History', 'السجل')}>{body}</TitledCard>
      <TitledCard
        icon="history"
        title={t('تاریخچه', 'History', 'السجل')}
        trailing={<StatusChip label={t('تازه', 'New', 'جديد')} />}
      >
        {body}
      </TitledCard>
    </div>
  );
};

/**
 * A group with a single row beside one with two, where the divider colour has rows to part. The
 * second is also raised and has an edge 3 wide in the danger colour.
 */
export const Rows = () => {
  const t = useTexts();
  const loan = t('وام خودرو', 'Car loan', 'قرض السيارة');
  return (
    <div className="flex flex-col gap-16">
      <GroupedListCard>
        <p className="p-14">{loan}</p>
      </GroupedListCard>
      <AccentEdgeOverlay color={colorOf('danger')} width={3}>
        <GroupedListCard dividerColor={colorOf('primary')} raised>
          <p className="p-14">{loan}</p>
          <p className="p-14">{loan}</p>
        </GroupedListCard>
      </AccentEdgeOverlay>
    </div>
  );
};

/**
 * The branch has null for a value, which FactList filters out, so two of the three rows are drawn.
 */
export const Facts = () => {
  const t = useTexts();
  return (
    <FactList
      rows={[
        [t('بانک', 'Bank', 'البنك'), t('ملت', 'Mellat', 'ملت')],
        [t('شعبه', 'Branch', 'الفرع'), null],
        [t('تاریخ', 'Date', 'التاريخ'), t('۱۰ دی', '10 Dey', '١٠ دي')],
      ]}
    />
  );
};

/** What a card of home says while it has nothing to show. */
export const Nothing = () => {
  // The row gets both an action word and a handler, the form that leads on to a first entry.
  const t = useTexts();
  return (
    <EmptyCardRow
      action={t('ساخت بودجه', 'Create a budget', 'إنشاء ميزانية')}
      icon="pie_chart_outline"
      onPress={press}
      text={t('هنوز بودجه‌ای نگذاشته‌ای', 'You haven’t set a budget yet', 'لم تضع ميزانية بعد')}
    />
  );
};

/** What a sheet tells when somebody asks why a number is what it is. */
export const Why = () => {
  // The change is a finished string, sign and separators included; nothing here formats it.
  const t = useTexts();
  return (
    <ExplainSheetBody
      accentColor={colorOf('warning')}
      extra={<p className="text-body">{t('سه قسط در این ماه سررسید شد.', 'Three fell due.', 'استحقت ثلاثة أقساط.')}</p>}
      headline={t('مانده کمتر از معمول است.', 'The balance is lower than usual.', 'الرصيد أقل من المعتاد.')}
      onPrimary={press}
      onSecondary={press}
      primaryLabel={t('دیدن قسط‌ها', 'View installments', 'عرض الأقساط')}
      rows={[{ label: t('تغییر', 'Change', 'التغير'), value: '-2,500,000' }]}
      secondaryLabel={t('از دستیار بپرس', 'Ask the assistant', 'اسأل المساعد')}
    />
  );
};
