// Asks how many days of logs stay, and says what would go.
import { useEffect, useState } from 'react';
import type { TextTriple } from '#core/model/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { NumberField } from '../../../common/index.ts';
import { bytesText, rowsText } from '../../logic/texts.ts';
import { previewPurge } from '../../store/server.ts';
import { TickBox } from '../pieces.tsx';
import { useWriting } from '../writing.ts';

/** @param names null for all logs. Gives undefined when the person would rather not. */
export const askWhatToKeep = (title: string, names: readonly string[] | null) =>
  showAppSheet<number>((close) => <PurgeSheet names={names} onChosen={close} title={title} />);

/**
 * What a purge would remove, summed over the logs that are meant.
 */
interface Estimate {
  readonly rows: number;
  readonly bytes: number;
}

/** While one types no number is meant yet. */
const typingMs = 400;

/**
 * What would go; undefined while that is being asked, null when nobody can say. What was answered for another number counts
 * for nothing.
 */
function useEstimate(days: number | null, names: readonly string[] | null, isTyped: boolean) {
  // The answer is stored together with the number of days it was asked for, so that a later render
  // can tell whether it still fits.
  const [answer, setAnswer] = useState<{ readonly days: number; readonly estimate: Estimate | null }>();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the logs stay the same while the sheet is open
  useEffect(() => {
    // No valid number yet, so nothing is asked; the hook then gives undefined.
    if (days === null) return;
    // Two guards work together: clearing the timer stops a question that has not been sent, and
    // this flag drops the reply to one that has.
    let isWanted = true;
    const asking = setTimeout(
      async () => {
        // The preview is asked by days alone and answers per table, so the choice of logs is
        // applied here afterwards.
        const preview = await previewPurge(days);
        if (!isWanted) return;
        // Null for names keeps every table. A failed preview gives an empty list, whose sums of 0
        // are not used: the estimate becomes null below, since “unknown” must not look like
        // “nothing to delete”.
        const meant = preview.ok ? preview.value.tables.filter(({ name }) => !names || names.includes(name)) : [];
        const estimate = {
          rows: meant.reduce((sum, { rows }) => sum + rows, 0),
          bytes: meant.reduce((sum, { bytesEst }) => sum + bytesEst, 0),
        };
        setAnswer({ days, estimate: preview.ok ? estimate : null });
      },
      isTyped ? typingMs : 0,
    );
    return () => {
      isWanted = false;
      clearTimeout(asking);
    };
  }, [days, isTyped]);
  // After a change from 7 to 30 this gives undefined at once, even before the effect has run, so
  // the figures for 7 are not shown under 30. Going back to 7 before 30 is answered shows the
  // stored figures again while they are asked anew.
  return answer?.days === days ? answer?.estimate : undefined;
}

/**
 * Apart from 'own' each key is the number of days as text and is turned into a number as it
 * stands.
 */
type Choice = '7' | '30' | '90' | 'own' | '0';

const choices: Readonly<Record<Choice, TextTriple>> = {
  7: ['۷ روز اخیر', 'Last 7 days', 'آخر 7 أيام'],
  30: ['۳۰ روز اخیر', 'Last 30 days', 'آخر 30 يومًا'],
  90: ['۹۰ روز اخیر', 'Last 90 days', 'آخر 90 يومًا'],
  own: ['روز دلخواه', 'Another number', 'عدد آخر'],
  0: ['هیچ‌چیز', 'Nothing', 'لا شيء'],
};
/**
 * A list of its own is needed because JavaScript puts integer-like object keys first and in rising
 * order, which would bring '0' to the front and 'own' to the end.
 */
const order: readonly Choice[] = ['7', '30', '90', 'own', '0'];

/** So many logs are not chosen by a slip. */
const many = 3;

interface PurgeSheetProps {
  title: string;
  names: readonly string[] | null;
  /**
   * Called without days it means cancel, which is not the same as 0, the answer for keeping
   * nothing.
   */
  onChosen: (days?: number) => void;
}

/**
 * The path runs from choice to days to estimate, and Delete is freed by all three together with
 * the confirming tick. The sheet deletes nothing itself; it just hands the number of days to
 * whoever asked.
 */
function PurgeSheet({ title, names, onChosen }: PurgeSheetProps) {
  const { t } = useWriting();
  const [choice, setChoice] = useState<Choice | null>(null);
  const [own, setOwn] = useState<number | null>(null);
  const [isSure, setSure] = useState(false);
  // '30' becomes 30, and '0' becomes 0 because a non-empty string counts as true. A typed number
  // below 1 counts as not given, so keeping nothing can be picked only through its own segment.
  const days = choice === 'own' ? (own !== null && own >= 1 ? own : null) : choice && Number(choice);
  const estimate = useEstimate(days, names, choice === 'own');
  // Asked for when all logs are meant, when three or more are named, or when nothing is to stay.
  // Shortening two named logs to 30 days goes without it.
  const needsTick = choice !== null && (!names || names.length >= many || choice === '0');
  // Waits while the estimate is undefined and refuses at 0 rows. A null estimate lets the person
  // go on, because estimate?.rows is then undefined and not 0; the panel says that the amount is
  // unknown.
  const canDelete = days !== null && estimate !== undefined && estimate?.rows !== 0 && (!needsTick || isSure);
  // The tick belongs to the choice it was given for, so moving from 7 days to nothing asks for it
  // again.
  const choose = (next: Choice) => {
    setChoice(next);
    setSure(false);
  };
  return (
    <AppSheetFrame
      footer={
        <div className="grid grid-cols-2 gap-10">
          <AppButton
            disabled={!canDelete}
            fullWidth
            label={t('پاک کن', 'Delete', 'حذف')}
            onPress={() => onChosen(days ?? undefined)}
            variant="danger"
          />
          <AppButton fullWidth label={t('لغو', 'Cancel', 'إلغاء')} onPress={() => onChosen()} variant="ghost" />
        </div>
      }
      title={title}
    >
      <div className="flex flex-col gap-14">
        <p className="text-body text-text-muted">{t('چه چیزی بماند؟', 'What should stay?', 'ما الذي يجب أن يبقى؟')}</p>
        <SegmentedFilter
          label={t('چه چیزی بماند؟', 'What should stay?', 'ما الذي يجب أن يبقى؟')}
          onChanged={choose}
          segments={order.map((key) => ({ key, label: t(...choices[key]) }))}
          selectedKey={choice}
        />
        {choice === 'own' && (
          <NumberField label={t('تعداد روز', 'Number of days', 'عدد الأيام')} onChanged={setOwn} value={own} />
        )}
        {days !== null && <EstimatePanel estimate={estimate} />}
        {needsTick && (
          <TickBox
            label={t(
              'می‌دانم که این کار برگشت‌پذیر نیست.',
              'I know that this can’t be undone.',
              'أعلم أن هذا لا يمكن التراجع عنه.',
            )}
            onChanged={setSure}
            isTicked={isSure}
          />
        )}
      </div>
    </AppSheetFrame>
  );
}

/**
 * Tells four cases apart: a spinner while undefined, a sentence for null, another for 0 rows, and
 * otherwise the rows with the size in brackets.
 */
function EstimatePanel({ estimate }: { estimate: Estimate | null | undefined }) {
  const writing = useWriting();
  const { t } = writing;
  if (estimate === undefined) {
    return (
      <div className="grid min-h-44 place-items-center">
        <BusySpinner />
      </div>
    );
  }
  const size = estimate && bytesText(estimate.bytes, writing);
  const rows = estimate?.rows ?? 0;
  return (
    <p className="flex min-h-44 items-center gap-8 rounded-12 bg-surface-muted px-12 text-body font-bold">
      <Icon className="text-primary" name="cleaning_services" size={18} />
      {!estimate
        ? t('نمی‌دانیم چقدر پاک می‌شود.', 'Nobody can say how much would go.', 'لا يُعرف كم سيُحذف.')
        : rows === 0
          ? t('چیزی برای پاک کردن نیست.', 'There is nothing to delete.', 'لا شيء ليُحذف.')
          : `≈ ${rowsText(rows, writing)} (${size})`}
    </p>
  );
}
