// Alerts that would be worth having, from what the person owns and how their money moves.
import { worthOf } from '#core/model/account-balance.ts';
import { calledIn } from '#core/model/given-names.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { isReached } from '#core/model/goals/value.ts';
import { addMonths, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import { type Texts, textsIn } from '#core/model/language.ts';
import { medianOf } from '#core/model/median.ts';
import { amountText } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { goalsOf } from '#server/features/goals/goals.ts';
import { assets } from '#server/features/market/assets.ts';
import { belongings } from '#server/features/market/portfolio.ts';
import { priceAt } from '#server/features/market/prices.ts';
import { ratesAt } from '#server/features/market/rates.ts';
import { languageOfPerson } from '#server/people/language.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { listRecords } from '#server/store/records.ts';

/**
 * The source, the thing, the condition and the threshold describe the alert itself; the name and
 * the reason are there to be read.
 */
export interface SuggestedAlert {
  readonly manba: string;
  readonly marjaId: string;
  readonly marjaName: string;
  readonly shart: string;
  /** Money is in rials. */
  readonly astane: string;
  readonly reason: string;
  readonly title: string;
}

/**
 * Gives at most three, in a fixed order, and leaves out what has nothing to go on. Something
 * counts as watched whatever the condition of its alert, even if that is switched off: an account
 * watched for a rise is not suggested for a drop.
 */
export function suggestedAlerts(db: Database, { id: owner }: Pick<Person, 'id'>): readonly SuggestedAlert[] {
  const t = textsIn[languageOfPerson(db, owner)];
  const watched = new Set(listRecords(db, owner, 'hoshdar').map(({ doc }) => `${doc.manba}|${doc.marjaId}`));
  return [dearAsset(db, owner, t), lowAccount(db, owner, t), nearestGoal(db, owner, t)]
    .filter((alert) => alert !== undefined)
    .filter(({ manba, marjaId }) => !watched.has(`${manba}|${marjaId}`));
}

/** Two digits that say something, and zeros. */
function rounded(amount: number): number {
  // 1,234,567 has a step of 100,000 and becomes 1,200,000. Below 100 the step stays at 1, so 7.4
  // becomes 7. The amount must not be negative, as it has no logarithm then; lowAccount makes sure
  // of that before it calls.
  const step = 10 ** Math.max(Math.floor(Math.log10(amount)) - 1, 0);
  return Math.round(amount / step) * step;
}

/** What they own most of, as far as it has a price; everybody else lives with the dollar. */
function dearAsset(db: Database, owner: string, t: Texts): SuggestedAlert | undefined {
  // Taken once, so that the holdings and their prices belong to the same moment.
  const now = Date.now();
  // Takes the first holding, in the order of the portfolio, that is among the listed assets and
  // has a price. Whoever holds nothing of the kind gets undefined here and the dollar below.
  const held = belongings(db, owner, now)
    .portfolioAt(now)
    .holdings.map(({ type }) => assets.find(({ id }) => id === type.id))
    .find((asset) => asset && priceAt(asset.code, now));
  const asset = held ?? assets.find(({ code }) => code === 'usd_market')!;
  // At a price of 1,230,000 the threshold is 1,291,500, rounded to 1,300,000. Without a price
  // there is nothing to suggest.
  const price = priceAt(asset.code, now);
  if (!price) return;
  const { name } = asset;
  return {
    manba: 'daraei_gheymat',
    marjaId: asset.id,
    marjaName: name,
    shart: 'bishtar',
    astane: amountText(rounded(price * 1.05)),
    reason: held
      ? t(
          `«${name}» داری؛ خبردار شو اگر پنج درصد گران شد`,
          `You own “${name}”: get told when it is up 5%`,
          `تملك «${name}»؛ اعرف متى يرتفع خمسة بالمئة`,
        )
      : t(
          'اگر دلار پنج درصد گران شود، خبرش به کارت می‌آید',
          'It helps to know when the dollar is up 5%',
          'يفيدك أن تعرف متى يرتفع الدولار خمسة بالمئة',
        ),
    title: '',
  };
}

/**
 * Counted back from the present month, which is looked at as well: in the seventh month the
 * movements start with the first day of the fourth.
 */
const months = 3;

/** Below what the account usually holds on the day before money comes in. */
function lowAccount(db: Database, owner: string, t: Texts): SuggestedAlert | undefined {
  const accounts = listRecords(db, owner, 'hesab-banki').map(({ id, doc }) =>
    HesabBanki.read(calledIn(languageOfPerson(db, owner), 'hesab-banki', { ...doc, id })),
  );
  // The account with the most movements says most about its habits. A tie goes to the one listed
  // first, and without accounts there is no first element.
  const busiest = accounts
    .map((account) => ({ account, movements: movementsOf(db, owner, account.id) }))
    .sort((a, b) => b.movements.length - a.movements.length)[0];
  if (!busiest) return;
  const { account, movements } = busiest;
  const balance = worthOf(account, ratesAt(db, Date.now()));
  // One entry for each month, under a number that also tells the years apart.
  const lowest = new Map<number, number>();
  // Old balances are not read but worked out backwards from the one of today, which is why the
  // movements must come newest first.
  let before = balance;
  for (const { at, rials } of movements) {
    const { year, month } = yearMonthOf(at);
    // At this point the sum is the balance right after the movement; taking the movement away
    // gives the one before it. With 100 now, after +80 and before that -30, the balances are 100
    // and 20, so 20 is the lowest, held just before the money came.
    lowest.set(year * 12 + month, Math.min(lowest.get(year * 12 + month) ?? before, before));
    before -= rials;
  }
  // The middle of the monthly lows, so that one month of an emptied account does not decide: 20,
  // 25 and 5 give 20.
  const usual = medianOf([...lowest.values()]);
  // A threshold at or above the present balance would be met from the start, and such an alert
  // stays silent until the balance has risen and dropped again. An account without movements has
  // no lows to go by.
  if (!usual || usual <= 0 || usual >= balance) return;
  return {
    manba: 'hesab_mojodi',
    marjaId: account.id,
    marjaName: account.name,
    shart: 'kamtar',
    astane: amountText(rounded(usual)),
    reason: t(
      `«${account.name}» معمولاً از این کمتر نمی‌شود`,
      `“${account.name}” usually holds at least this much`,
      `لا ينزل «${account.name}» عادةً عن هذا المبلغ`,
    ),
    title: '',
  };
}

/** The newest first. */
const movementsOf = ({ sql }: Database, owner: string, account: string) =>
  sql.all`
    SELECT at, rials FROM movement WHERE owner = ${owner} AND account = ${account}
      AND at >= ${jalaliMonthStart(addMonths(yearMonthOf(Date.now()), -months)).toISOString()}
    ORDER BY at DESC` as unknown as { readonly at: string; readonly rials: number }[];

function nearestGoal(db: Database, owner: string, t: Texts): SuggestedAlert | undefined {
  // A goal with nothing saved is left out, and so is one without a price, as its progress cannot
  // be told. Of the rest the one with the highest progress wins.
  const [nearest] = goalsOf(db, owner)
    .filter(({ goal, value }) => isOpenGoal(goal) && value.isPriced && value.progress > 0 && !isReached(value))
    .sort((a, b) => b.value.progress - a.value.progress);
  if (!nearest) return;
  // Progress is a share of 1 here but is watched in percent, so the threshold of 100 below means
  // that all the money is there.
  const { id, onvan } = nearest.goal;
  return {
    manba: 'hadaf_pishraft',
    marjaId: id,
    marjaName: onvan,
    shart: 'bishtar',
    astane: '100',
    reason: t(
      `همان روز که پول «${onvan}» جور شد، خبردار شو`,
      `Hear of it the day “${onvan}” is paid for`,
      `اعرف يوم يكتمل مال «${onvan}»`,
    ),
    title: '',
  };
}
