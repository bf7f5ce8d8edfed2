// The blocks of a section: a heading, and below it one report or why there is none.

import type { ReactNode } from 'react';
import { inSentence } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { Note, ReportView, type ReportViewProps } from '../../common/index.ts';
import { dayText } from '../logic/period.ts';
import type { Span } from '../logic/reports.ts';

/**
 * Detail and trailing belong to the heading alone; what is inherited, title included, is passed on
 * to ReportView.
 */
export interface BlockProps<T> extends ReportViewProps<T> {
  detail?: string;
  trailing?: ReactNode;
}

/**
 * The children of a Block travel inside view, so the function that draws the loaded report reaches
 * ReportView through the spread. Title is left in view as well, because heading and report view
 * both receive it.
 */
export const Block = <T,>({ detail, trailing, ...view }: BlockProps<T>) => (
  <section>
    <SectionHeading detail={detail} title={view.title} trailing={trailing} />
    <ReportView {...view} />
  </section>
);

/** Shows its report once somebody opens it; it is asked for before. */
export function ClosedBlock<T>(view: ReportViewProps<T>) {
  return (
    <CollapsibleSection title={view.title}>
      <ReportView {...view} />
    </CollapsibleSection>
  );
}

/** Why nothing is compared. */
export function WindowNote({ window: { sufficient, coverageFrom, days } }: { window: Span }) {
  // Both hooks run before the early returns, since React needs the same hook calls on each render
  // and sufficient may change between two of them.
  const t = useTexts();
  const language = useLanguage();
  // This test comes first, so a span marked sufficient shows no note, even one of a single day.
  if (sufficient) return null;
  // One day is handled before coverage is looked at: such a span gets the advice to choose a
  // longer period even when coverageFrom is empty.
  if (days === 1) {
    return (
      <Note
        icon="info_outline"
        title={t(
          'یک روز به‌تنهایی مقایسه نمی‌شود؛ بازه‌ی بلندتری انتخاب کن.',
          'A single day isn’t compared; choose a longer period.',
          'لا يُقارن يوم واحد؛ اختر فترة أطول.',
        )}
      />
    );
  }
  // Without coverageFrom this stays falsy, which selects the title "No data recorded yet" and
  // drops the closing line with the date.
  const since = coverageFrom && dayText(coverageFrom, language);
  return (
    <Note
      icon="info_outline"
      title={
        since
          ? t('داده‌ی کافی نیست', 'Not enough data', 'البيانات غير كافية')
          : t('هنوز داده‌ای ثبت نشده است', 'No data recorded yet', 'لم تُسجَّل بيانات بعد')
      }
    >
      <p>
        {t(
          'مقایسه‌ی قابل اعتماد دست‌کم دو هفته داده می‌خواهد. گزارش‌ها از روزی که روشن شده‌اند جمع می‌شوند و گذشته‌ی پیش از آن ساخته نمی‌شود.',
          'A reliable comparison needs at least two weeks of data. Reports accumulate from the day they were switched on; earlier history cannot be rebuilt.',
          'تحتاج المقارنة الموثوقة إلى أسبوعين من البيانات على الأقل. تتراكم التقارير منذ يوم تشغيلها، ولا يمكن بناء ما قبله.',
        )}
      </p>
      {since && <p>{t(`داده‌ها از ${since}`, `Data from ${since}`, `البيانات منذ ${since}`)}</p>}
    </Note>
  );
}

/** Percentages of a handful of people mislead. */
export function SmallSample({ people }: { people: number }) {
  const t = useTexts();
  // The limit is exclusive: 9 people bring up the warning, 10 do not, and 0 still does.
  if (people >= 10) return null;
  const count = inSentence(people);
  return (
    <p className="flex items-start gap-6 pt-8 text-caption text-text-secondary">
      <Icon className="mt-2 shrink-0 text-warning" name="info_outline" size={14} />
      {t(
        `نمونه کوچک است (${count} نفر)؛ درصدها را با احتیاط بخوان.`,
        `Small sample (${count} people) — read the percentages with care.`,
        `العيّنة صغيرة (${count} أشخاص)؛ اقرأ النسب بحذر.`,
      )}
    </p>
  );
}

/**
 * This is a hook that returns finished text, so call it at the top of a component, ahead of any
 * early return, as Areas does.
 */
export const useNoData = () => useTexts()('هنوز داده‌ای ثبت نشده است', 'No data recorded yet', 'لم تُسجَّل بيانات بعد');
