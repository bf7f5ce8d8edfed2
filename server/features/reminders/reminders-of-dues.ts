// What falls due in a household, and how many days before its day it is announced.
import { readBooks } from '#core/model/advice/figures.ts';
import { chequeName } from '#core/model/cheques.ts';
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { Due } from '#core/model/due.ts';
import { duesOf, type OpenDue } from '#core/model/dues.ts';
import type { ObligationKind } from '#core/model/enums.ts';
import { isoDateText } from '#core/model/jalali.ts';
import { recordsItself } from '#core/model/recurring.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Household } from '#server/people/household.ts';

export interface ReminderOfDue extends Pick<Due, 'id' | 'date' | 'amount' | 'currencyId' | 'flow'> {
  readonly kind: ObligationKind | 'building';
  /** Stands at the beginning of a sentence. */
  readonly name: string;
  readonly daysBefore: readonly number[];
  /** Nobody needs to be told of it: the person does not want to, or it records itself. */
  readonly isSilent?: boolean;
  readonly route: string;
}

/** In days. Nobody is reminded earlier. */
const longestAhead = 62;

export function remindersOfDues(household: Household, now: Date): readonly ReminderOfDue[] {
  const dues = duesOf(readBooks(booksFor(household, +now)), now, startOfDay(now, longestAhead));
  // Of a recurring payment the next time is told, and beside it the one that was missed. What a building charges for a day is
  // told together.
  const told = Map.groupBy(dues, ({ kind, id, date }) => {
    const day = dayNumber(date);
    return `${kind} ${id} ${kind === 'recurring' ? day < dayNumber(now) : day}`;
  });
  return Array.from(told.values(), ([due, ...more]) => {
    const { kind, id, date, amount, currencyId, flow } = due!;
    const together = kind === 'buildingCharge' ? more.reduce((sum, other) => sum + other.amount, amount) : amount;
    const common = { kind: kind === 'buildingCharge' ? 'building' : kind, id, date, flow } as const;
    // Nobody knows yet what a changing one will be.
    return { ...common, ...(!due!.isEstimate && { amount: together, currencyId }), ...wordingOf(household, due!) };
  });
}

type Wording = Omit<ReminderOfDue, keyof Due>;

function wordingOf({ dueDaysBefore, t }: Household, { kind, id, title, date, flow, record }: OpenDue): Wording {
  const daysBefore = [dueDaysBefore, 0];
  const address = encodeURIComponent(id);
  switch (kind) {
    case 'aghsat':
      return {
        name: t(`قسط «${title}»`, `Installment “${title}”`, `قسط «${title}»`),
        // On the day itself the phone reminds of the installments of a bank, also without a network.
        daysBefore: record.aghsatBanki ? [dueDaysBefore] : daysBefore,
        isSilent: !(record.aghsatBanki ?? record.aghsatShakhs)?.enableReminder,
        route: `/app/aghsat/${address}`,
      };
    case 'chek': {
      const name = chequeName(record);
      return {
        name: name ? t(`چک «${name}»`, `Cheque “${name}”`, `شيك «${name}»`) : t('یک چک', 'A cheque', 'شيك'),
        daysBefore: record.yadavariRuzha.map(Number),
        route: `/app/chek/${address}`,
      };
    }
    case 'talab':
      return {
        name:
          flow === 'out'
            ? t(`بدهی به ${title}`, `Your debt to ${title}`, `دينك لـ${title}`)
            : t(`طلب از ${title}`, `What ${title} owes you`, `دينك على ${title}`),
        daysBefore,
        route: `/app/talab/${address}`,
      };
    case 'recurring':
      return {
        name: title ? t(`«${title}»`, `“${title}”`, `«${title}»`) : t('یک پرداخت', 'A payment', 'دفعة'),
        daysBefore,
        isSilent: recordsItself(record),
        route: `/app/recurring?rule=${address}&ask=paid&due=${isoDateText(date)}`,
      };
    case 'buildingCharge': {
      const building = record.unit?.building?.name ?? '';
      return {
        name: t(`شارژ «${building}»`, `The charge of “${building}”`, `رسوم «${building}»`),
        daysBefore,
        route: `/app/buildings/${address}`,
      };
    }
  }
}
