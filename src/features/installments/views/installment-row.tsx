// One installment that falls due, in the calendar and in reports.
import type { UpcomingDue } from '#core/model/installments/due-months.ts';
import { DueRow, useMoney } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { DayTile } from '#core/ui/cards/day-tile.tsx';
import { planPath } from '../logic/dues.ts';
import { currencyOf, untitledText } from '../logic/texts.ts';

/**
 * Fits one due item and its plan into a DueRow that opens the plan's page when pressed, and counts
 * on the item having its days to the due date filled in.
 */
export function InstallmentRow({ due: { plan, item } }: { due: UpcomingDue }) {
  const t = useTexts();
  const money = useMoney();
  // The index starts at zero, so index 2 of a plan with 12 parts reads "Installment 3 of 12". A
  // plan without aghsatBanki has no count, and the whole label is then left out.
  const number = item.index + 1;
  const count = plan.aghsatBanki?.teadadAghsat;
  return (
    <DueRow
      amount={money.own(item.left, currencyOf(plan))}
      daysLeft={item.daysToDue!}
      icon={<DayTile date={item.dueDate} isLate={item.state === 'overdue'} />}
      kind={
        count && (
          <>
            <span>
              {t(`قسط ${number} از ${count}`, `Installment ${number} of ${count}`, `القسط ${number} من ${count}`)}
            </span>
            <span aria-hidden="true">•</span>
          </>
        )
      }
      onPress={() => void pushRoute(planPath(plan.id))}
      title={plan.title || untitledText(t)}
    />
  );
}
