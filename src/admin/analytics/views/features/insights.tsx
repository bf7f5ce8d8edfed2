/*
 * Shows, for each insight code, how often it was seen, opened, acted on and voted on, and marks
 * the codes flagged as bad. InsightsBlock loads the 'insights' report and chooses between an empty
 * notice and Insights, which turns the rows into a sortable table. The bad flag comes with each
 * row and drives the sentence on top, the chip, the red vote count and the row mark, so these
 * agree with each other.
 */
import { InsightFeedbackReason, insightFeedbackCodes } from '#core/model/enums.ts';
import { inSentence } from '#core/model/format.ts';
import type { TextTriple } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { figureText } from '../../logic/figure-text.ts';
import type { Period } from '../../logic/period.ts';
import type { InsightEffect } from '../../logic/reports.ts';
import { reportOf } from '../../store/reports.ts';
import { Block } from '../block.tsx';
import { useWriting } from '../figures.tsx';
import { useOtherDays } from '../overview/north-star.tsx';
import { type SortableColumn, SortableTable } from '../sortable-table.tsx';

export function InsightsBlock({ period }: { period: Period }) {
  const t = useTexts();
  // This text may be empty. When present, it is put before the detail with a dot between them;
  // otherwise the detail stands alone, without a stray separator.
  const otherDays = useOtherDays(period);
  // The title is kept in a constant because it serves twice: as the heading of the block and as
  // the label of the table.
  const title = t('بینش‌ها: به کار آمدند؟', 'Insights — did they help?', 'الرؤى: هل أفادت؟');
  const detail = t(
    'هر کد بینش: چند بار دیده شد، چند بار به اقدام رسید و کاربران چه رأیی دادند',
    'Per insight code: how often it was seen, acted on, and how users voted',
    'لكل رمز رؤية: كم مرة شوهدت، وكم مرة أدّت إلى إجراء، وكيف صوّت المستخدمون',
  );
  return (
    <Block detail={otherDays ? `${otherDays} · ${detail}` : detail} report={reportOf('insights', period)} title={title}>
      {(rows) =>
        rows.length === 0 ? (
          <EmptyNotice
            title={t(
              'هنوز رویدادی برای بینش‌ها در این بازه ثبت نشده',
              'No insight events in this period yet',
              'لا توجد أحداث رؤى في هذه الفترة بعد',
            )}
          />
        ) : (
          <Insights label={title} rows={rows} />
        )
      }
    </Block>
  );
}

/**
 * The Record type asks for wording for each InsightFeedbackReason, so adding a reason without a
 * text here fails to compile.
 */
const reasons: Readonly<Record<InsightFeedbackReason, TextTriple>> = {
  wrong: ['اشتباه بود', 'It was wrong', 'كان خاطئًا'],
  notUseful: ['به کار نیامد', 'Not useful', 'لم يفد'],
  knew: ['می‌دانست', 'Knew already', 'كان معروفًا'],
};

function Insights({ label, rows }: { label: string; rows: readonly InsightEffect[] }) {
  const writing = useWriting();
  const { t } = writing;
  // Rows are counted by their flag, not judged here. The 30% and 20 votes in the sentence below
  // are plain words, and must be changed along with the rule that sets the flag.
  const bad = rows.filter((row) => row.bad).length;
  const count = inSentence(bad);
  // Makes a column for one numeric field. The union of names limits it to the counters of a row,
  // and look may pick a class per row, as the down column does to turn bad rows red.
  const column = (
    name: 'shown' | 'opened' | 'ctaTapped' | 'askedAssistant' | 'up' | 'down' | 'dismissed',
    title: TextTriple,
    look?: (row: InsightEffect) => string,
  ): SortableColumn<InsightEffect> => ({
    label: title,
    // Sorting gets the raw number while view shows the formatted text. Ordered as text, 10 would
    // come before 9.
    valueOf: (row) => row[name],
    view: (row) => <span className={look?.(row)}>{figureText('count', row[name], writing)}</span>,
  });
  // The table of codes runs from reason to code, so the way back is a search through the reasons.
  // A code that matches none is shown as it came, which keeps its votes visible.
  const reasonName = (code: string) => {
    const known = InsightFeedbackReason.find((reason) => insightFeedbackCodes[reason] === code);
    return known ? t(...reasons[known]) : code;
  };
  return (
    <AppCard>
      {bad > 0 && (
        <p className="pb-8 text-caption font-bold text-danger">
          {t(
            `${count} بینش بد: بیش از ۳۰٪ رأی «مفید نبود» از دست‌کم ۲۰ رأی`,
            `Bad insights: ${count}, with over 30% “Not helpful” of at least 20 votes`,
            `رؤى سيئة: ${count}، أكثر من ٣٠٪ «غير مفيد» من ٢٠ صوتًا على الأقل`,
          )}
        </p>
      )}
      <SortableTable
        columns={[
          column('shown', ['دیده', 'Shown', 'عُرضت']),
          column('opened', ['باز', 'Opened', 'فُتحت']),
          column('ctaTapped', ['اقدام', 'Acted', 'إجراء']),
          column('askedAssistant', ['پرسید', 'Asked', 'سؤال']),
          column('up', ['مفید', 'Helpful', 'مفيد'], () => 'text-success'),
          column('down', ['نامفید', 'Not', 'غير مفيد'], (row) => (row.bad ? 'font-bold text-danger' : '')),
          column('dismissed', ['رد', 'Dismissed', 'رُفضت']),
        ]}
        head={{
          label: ['کد', 'Code', 'الرمز'],
          // The flag is renamed because bad already names the count above. The code is isolated
          // and set left to right so that Persian or Arabic text around it cannot reorder it.
          // Under it, the reason pairs become one line: votes of 3 and 2 read like "Not useful 3 ·
          // It was wrong 2".
          view: ({ code, bad: isBad, downReasons }) => (
            <>
              <span className="flex items-center gap-6">
                {isBad && <StatusChip label={t('بد', 'Bad', 'سيئة')} variant="danger" />}
                <bdi dir="ltr">{code}</bdi>
              </span>
              {downReasons.length > 0 && (
                <span className="block max-w-180 text-label-small font-normal text-text-secondary">
                  {downReasons
                    .map(([reason, votes]) => `${reasonName(reason)} ${figureText('count', votes, writing)}`)
                    .join(' · ')}
                </span>
              )}
            </>
          ),
        }}
        isMarked={(row) => row.bad}
        keyOf={({ code }) => code}
        label={label}
        rows={rows}
        sortedBy={0}
      />
    </AppCard>
  );
}
