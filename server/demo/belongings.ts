// What the demo family keeps in the app beside its payments: people, recurring payments, loans, cheques and debts.
import { startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDayMonth } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import type { Change } from '#server/store/changes.ts';
import { alerts } from './alerts.ts';
import { bankSenders } from './bank-messages.ts';
import { budgets } from './budgets.ts';
import { debtsAndCheques } from './debts-and-cheques.ts';
import { dollars } from './dollars.ts';
import { nextDue } from './due-days.ts';
import { earlierNews } from './earlier-news.ts';
import { goals } from './goals.ts';
import { type Due, dues, type Purse } from './habits.ts';
import { investments } from './investments.ts';
import type { Payment } from './life.ts';
import { loans } from './loans.ts';
import { properties } from './properties.ts';
import { work } from './work.ts';

/**
 * Turns one household into the list of changes that fill the app beside its payments. The makers
 * take the same household and return changes, which `belongingsOf` joins into one list. Ids come
 * from names through `id`, so records can point to one another without being handed around, and a
 * second call of a maker gives the same ids. The news relies on this: it calls some makers again
 * to find the records that it links to.
 */
export interface Household {
  /** The id of a thing, the same at every start. */
  id(thing: string): string;
  account(purse: Purse): string;
  /**
   * Undefined when the family has no category of that name; a caller has to cope with it, as the
   * groceries alert does by leaving itself out.
   */
  category(name: string): string | undefined;
  /** Their transactions go by the payments' keys. */
  readonly payments: readonly Payment[];
  readonly since: Date;
  /**
   * The demo's present: news is dated back from it, and the insurance reminder is counted forward
   * from it.
   */
  readonly until: Date;
}

const inTomans = { currencyId: tomanCurrencyId };

export function belongingsOf(household: Household): Change[] {
  return [
    ...recurring(household),
    ...loans(household),
    ...dollars(household),
    ...debtsAndCheques(household),
    ...investments(household),
    ...budgets(household),
    ...goals(household),
    ...alerts(household),
    ...bankSenders(household),
    ...work(household),
    ...properties(household),
    ...news(household),
    insuranceReminder(household),
  ];
}

/**
 * Made from the title alone, so two dues with one title would share a rule, and a new title makes
 * a new rule.
 */
export const ruleId = (household: Household, due: Due) => household.id(`rule ${due.title}`);

function recurring(household: Household): Change[] {
  const { payments, since, until, account, category } = household;
  return dues
    .filter(({ rule }) => rule)
    .map((due) => {
      // Compares by identity: a payment has to carry the very object from `dues`, as a copy with
      // equal fields would not match. The last in the list is taken for the newest, so the
      // payments must stand oldest first.
      const last = payments.findLast((payment) => payment.due === due);
      // The latest payment decides type and amount, so a due of 500,000 tomans that last cost
      // 520,000 is expected at 520,000. Without a payment the due's own amount and an expense are
      // taken, the next run is counted from `until`, and there is no last run.
      const doc = {
        title: due.title,
        transactionType: last?.type ?? 'hazine',
        mablagh: String(last?.toman ?? due.toman),
        ...inTomans,
        categoryId: category(due.category),
        hesabBankiId: account(due.from),
        interval: 'mahane',
        intervalCount: 1,
        startDate: nextDue(due, since).toISOString(),
        // On its day it waits until the money comes, hours later.
        nextRunAt: nextDue(due, last?.at ?? until).toISOString(),
        lastRunAt: last?.at.toISOString(),
        confirmMode: 'manual',
      };
      return { kind: 'recurring-transaction', id: ruleId(household, due), doc };
    });
}

/** At half past nine, forty days ahead. */
function insuranceReminder({ id, until }: Household): Change {
  // `setHours` returns milliseconds, hence the outer Date. The hour is in the time zone of the
  // server.
  const at = new Date(startOfDay(until, 40).setHours(9, 30));
  const doc = { title: 'تمدید بیمه‌ی خودرو', type: 'custom', payload: '', at: at.toISOString(), active: true };
  return { kind: 'reminder', id: id('reminder insurance'), doc };
}

/**
 * Taken from the signature of `earlierNews`, so the callbacks here follow it when it changes.
 */
type NewsIn = Parameters<typeof earlierNews>[1];

function news(household: Household): Change[] {
  const { id, until } = household;
  // This record and the loan and trip below are found by the very text that their makers give
  // them. A name changed there and not here finds nothing, and reading its `id` then throws.
  const cheque = debtsAndCheques(household).find(({ doc }) => doc?.tarafHesabName === 'مینا صالحی')!;
  const loan = loans(household).find(({ doc }) => doc?.title === 'وام خودرو')!;
  // The 15 is written out here and not read from the loan, so it has to be kept in step with the
  // loan's own day by hand.
  const installment = nextDue({ day: 15 }, until);
  const trip = goals(household).find(({ doc }) => doc?.onvan === 'سفر کیش')!;
  // `hours` counts back from `until`: 27 is yesterday, 380 nearly sixteen days ago. A read
  // notification gets the moment it was sent as its reading time; for an unread one `false`
  // spreads to nothing and `readAt` is absent.
  const told = (name: string, hours: number, newsIn: NewsIn, isRead = false): Change => {
    const at = new Date(until.getTime() - hours * 3_600_000);
    const doc = { ...earlierNews(at, newsIn), ...(isRead && { readAt: at.toISOString() }) };
    return { kind: 'notification', id: id(`news ${name}`), doc };
  };
  return [
    told('cheque', 3, (t) => ({
      event: 'chek.due',
      title: t('چک مینا صالحی نزدیک است', 'The cheque of مینا صالحی is due soon', 'اقترب استحقاق شيك مینا صالحی'),
      message: t(
        'روز سررسید آن را به بانک ببر.',
        'Take it to the bank on its due date.',
        'خذه إلى البنك يوم استحقاقه.',
      ),
      payload: { kind: 'chek', id: cheque.id, dueDate: cheque.doc?.tarikhSarRasid, route: `/app/chek/${cheque.id}` },
    })),
    told('loan', 27, (t, language) => {
      // The date itself is worded differently in each language, so it is made from `language`
      // inside the callback and not once outside.
      const day = formatJalaliDayMonth(installment, language);
      return {
        event: 'aghsat.due',
        title: t('قسط وام خودرو', 'Installment “وام خودرو”', 'قسط «وام خودرو»'),
        message: t(
          `قسط بعدی ${day} سررسید می‌شود.`,
          `The next installment is due on ${day}.`,
          `يستحق القسط التالي في ${day}.`,
        ),
        payload: {
          kind: 'aghsat',
          id: loan.id,
          route: `/app/aghsat/${loan.id}`,
          dueDate: installment.toISOString(),
        },
      };
    }),
    told(
      'goal',
      380,
      (t) => ({
        event: 'hadaf.milestone',
        type: 'success',
        title: t('نیمی از راه سفر کیش', 'Halfway to “سفر کیش”', 'نصف الطريق إلى «سفر کیش»'),
        message: t(
          'بیش از نصف پول سفر را کنار گذاشته‌ای.',
          'You have put aside more than half of the money.',
          'وضعت جانبًا أكثر من نصف المال.',
        ),
        payload: { hadafId: trip.id },
      }),
      true,
    ),
  ];
}
