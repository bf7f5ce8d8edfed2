/*
 * Shows cards, grouped rows and an explanation sheet with fixed sample content, each export being
 * one example that needs no props. All texts go through `useTexts` in three languages, so an
 * example follows the language set around it and has to be rendered where that state exists.
 * Nothing is loaded or saved.
 */
import { useTexts } from '#core/state/language.ts';
import { AccentEdgeOverlay } from './decorations.tsx';
import { ExplainSheetBody } from './explain-sheet-body.tsx';
import { GroupedListCard } from './grouped-list-card.tsx';
import { StatusChip } from './status-chip.tsx';
import { colorOf } from './theme/palette.ts';
import { TitledCard } from './titled-card.tsx';

/**
 * Gives the sheet's two buttons a handler without any effect.
 */
const press = () => {};

/**
 * The same title and body twice, first bare and then with icon and chip, so the optional parts can
 * be compared.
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
 * One row alone, then two rows with a divider colour and an accent edge, since a divider needs
 * neighbours.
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

/** What a sheet tells when somebody asks why a number is what it is. */
export const Why = () => {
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
