// One installment that falls due, in the calendar and in reports.
import { Button } from 'react-aria-components/Button';
import { localizedDigits } from '#core/model/format.ts';
import type { UpcomingDue } from '#core/model/installments/due-months.ts';
import { jalaliMonthName, toJalali } from '#core/model/jalali.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { planPath } from '../logic/dues.ts';
import { currencyOf, daysText, untitledText } from '../logic/texts.ts';

/**
 * Shows one due installment as a row that leads to the page of its plan when pressed. The due date
 * becomes a small calendar tile with the Jalali day and month, and next to it stand the title, the
 * position in the loan, the days left and the amount still open. Being overdue turns the border,
 * the tile, the days and the amount to the danger colour together.
 */
export function DueRow({ due: { plan, item } }: { due: UpcomingDue }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const { month, day } = toJalali(item.dueDate);
  const isLate = item.state === 'overdue';
  // The index counts from zero, so the installment with index 2 reads as number 3.
  const number = item.index + 1;
  // Undefined for a plan without bank details. The position and the dot after it are then left
  // out, and the days stand alone.
  const count = plan.aghsatBanki?.teadadAghsat;
  // The month name is cut to its first four characters to fit the narrow tile. daysToDue! counts
  // on the item having a due date, as the conversion above does.
  return (
    <Button
      className={`capped-growth flex w-full flex-wrap items-center gap-x-10 rounded-12 border bg-surface p-10 text-start data-pressed:opacity-60 ${isLate ? 'border-danger/30' : 'border-border'}`}
      onPress={() => void pushRoute(planPath(plan.id))}
    >
      <span
        className={`grid h-42 w-40 shrink-0 place-content-center rounded-8 text-center ${isLate ? 'bg-danger/12 text-danger' : 'bg-primary/12 text-primary'}`}
      >
        <span className="text-body leading-none font-black">{localizedDigits(String(day), language)}</span>
        <span className="pt-4 text-[0.625rem] leading-none font-bold">
          {jalaliMonthName(month, language).slice(0, 4)}
        </span>
      </span>
      <span className="min-w-0 grow basis-[4rem]">
        <span className="line-clamp-2 text-body font-bold">{plan.title || untitledText(t)}</span>
        <span className="text-label-small text-text-secondary">
          {count && t(`قسط ${number} از ${count}`, `Installment ${number} of ${count}`, `القسط ${number} من ${count}`)}
          {count && ' • '}
          <span className={isLate ? 'font-bold text-danger' : ''}>{daysText(t, item.daysToDue!)}</span>
        </span>
      </span>
      <Amount
        className={`ms-auto text-body font-bold ${isLate ? 'text-danger' : ''}`}
        text={money.own(item.left, currencyOf(plan))}
        wraps
      />
    </Button>
  );
}
