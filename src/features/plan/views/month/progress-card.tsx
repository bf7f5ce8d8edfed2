// How the cycle went so far, line by line, with a mark for where it stands today.

import { useAtomValue } from 'jotai';
import { useId } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { PlanProgressStatus } from '#core/model/enums.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { PlanProgress, ProgressLine } from '#core/model/plan/month-answer.ts';
import { useMoney, useServerText } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { ActsOn } from '#core/ui/buttons/acts-on.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { GroupedListCard } from '#core/ui/lists/grouped-list-card.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { openDepositDraft } from '#features/goals/index.ts';
import { goalIdOf } from '../../logic/month-plan.ts';

/**
 * The Record type makes the compiler demand a label for each status. The order is Persian,
 * English, Arabic, because a row spreads the triple straight into the text function.
 */
const labels: Readonly<Record<PlanProgressStatus, TextTriple>> = {
  on_track: ['طبقِ برنامه', 'On track', 'حسب الخطة'],
  behind: ['کمی عقب', 'A bit behind', 'متأخر قليلًا'],
  over: ['بیشتر از برنامه', 'Above plan', 'أكثر من الخطة'],
  done: ['کامل', 'Done', 'مكتمل'],
};

/** To save more than planned is good, to spend more is not. */
const toneOf = (line: ProgressLine) =>
  line.status === 'behind' || (line.status === 'over' && !goalIdOf(line)) ? 'warning' : 'success';

/**
 * Turns the day into a share of the cycle for the mark on the tracks: day 12 of 30 gives 0.4. A
 * cycle of zero days gives 0 instead of a division by zero. The permission is read once here and
 * handed to the rows.
 */
export function ProgressCard({ progress: { dayOfCycle, cycleDays, lines } }: { progress: PlanProgress }) {
  const mayDeposit = useAtomValue(permissionSetProvider).allows('hadaf_variz_create');
  return (
    <GroupedListCard>
      {lines.map((line) => (
        <ProgressRow
          key={line.key}
          line={line}
          mayDeposit={mayDeposit}
          today={cycleDays > 0 ? dayOfCycle / cycleDays : 0}
        />
      ))}
    </GroupedListCard>
  );
}

/**
 * Compares actual with planned money. With 300 of 400 the track stands at 0.75 and the deposit
 * draft opens with the missing 100. Without a planned amount there is no ratio, so the track is
 * empty at zero and full as soon as anything was booked, and the text shows the actual amount
 * alone.
 */
function ProgressRow({ line, today, mayDeposit }: { line: ProgressLine; today: number; mayDeposit: boolean }) {
  const { key, title, planRial: planned, actualRial: actual, status } = line;
  const t = useTexts();
  const money = useMoney();
  const textOf = useServerText();
  const tone = toneOf(line);
  // Lines without a goal have no id here and so get no deposit button, whatever their status.
  const goalId = goalIdOf(line);
  // Gives the title an id that is unique on the page, which ActsOn receives so that the deposit
  // button can refer to its own line.
  const titleId = useId();
  // Negative once more was put in than planned. The button therefore asks for a value above zero
  // besides a status other than done.
  const missing = planned - actual;
  const [put, plan] = [money.ofRials(actual), money.ofRials(planned)];
  return (
    <div className="flex flex-col gap-8 p-14">
      <div className="flex flex-wrap items-center gap-x-10 gap-y-4">
        <span className="line-clamp-2 min-w-0 grow basis-[6rem] text-body font-bold" id={titleId}>
          {textOf(title)}
        </span>
        <StatusChip label={t(...labels[status])} variant={tone} />
      </div>
      <ProgressTrack color={colorOf(tone)} marker={today} value={planned > 0 ? actual / planned : Number(actual > 0)} />
      <div className="flex flex-wrap items-center justify-between gap-x-10 text-caption text-text-muted">
        {planned > 0 ? t(`${put} از ${plan}`, `${put} of ${plan}`, `${put} من ${plan}`) : put}
        {goalId && mayDeposit && status !== 'done' && missing > 0 && (
          <ActsOn value={titleId}>
            <AppButton
              icon="savings"
              id={`plan.deposit.${key}`}
              label={t('واریز', 'Deposit', 'إيداع')}
              onPress={() => void openDepositDraft({ goalId, rials: missing, fromAccount: true })}
              size="sm"
              variant="outline"
            />
          </ActsOn>
        )}
      </div>
    </div>
  );
}
