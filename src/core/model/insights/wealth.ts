// Whether a household owns more from month to month.
import { within } from '../advice/compare.ts';
import { incomeIn, intoAssetsIn, spentIn } from '../advice/meaning.ts';
import { dayNumber, startOfDay } from '../day-number.ts';
import type { Finding } from './finding.ts';
import { say } from './insight.ts';

const observed = 3;
const goodRate = 0.1;

const buildRate: Finding = {
  code: 'wealth.build_rate',
  tone: 'positive',
  tier: 6,
  lasts: 'month',
  find({ facts }) {
    const { toldMonths, movements, isAllWell } = facts.advice;
    const months = toldMonths.slice(-observed);
    if (months.length < observed) return;
    const own = months.flatMap((month) => within(movements, month));
    const [income, invested] = [incomeIn(own), intoAssetsIn(own)];
    if (income <= 0) return;
    if (invested < -income * goodRate) {
      return {
        tone: 'warn',
        fact: { number: Math.round(-invested), unit: 'rial' },
        says: say('ins.wealth.build_rate.negative', {}),
        step: null,
      };
    }
    // Saved on an account counts, too.
    const now = dayNumber(facts.today);
    const dayOf = (day: number) => startOfDay(facts.today, day - now);
    const whole = { isWeek: false, first: dayOf(months[0]!.from), last: dayOf(months.at(-1)!.from) };
    const rate = (facts.putAside(whole) ?? 0) / incomeIn(facts.in(whole));
    if (!isAllWell || !(rate >= goodRate)) return;
    const ratePct = Math.min(rate, 1) * 100;
    return {
      fact: { number: ratePct, unit: 'pct' },
      says: say('ins.wealth.build_rate.good', { ratePct }),
      step: null,
      progress: rate,
    };
  },
};

/** A month. No year of the last fifty had less inflation. */
const slow = 0.005;
const mostInAssets = 0.1;

/** Money on accounts that hardly grows. What lies in gold or houses follows the prices, and nobody noted its worth of then. */
const shrinkingMoney: Finding = {
  code: 'networth.real',
  tone: 'info',
  tier: 6,
  lasts: 'year',
  find({ facts: { advice, books } }) {
    const { toldMonths, movements, netWorth, usual } = advice;
    const months = toldMonths.slice(-observed);
    if (months.length < observed || !usual || netWorth < usual.rials * observed) return;
    if (books.assets > netWorth * mostInAssets) return;
    const own = months.flatMap((month) => within(movements, month));
    const grown = incomeIn(own) - spentIn(own);
    if (grown / observed > (netWorth - grown) * slow) return;
    return { fact: { number: netWorth, unit: 'rial' }, says: say('ins.networth.real.down.maybe', {}), approx: true };
  },
};

export const wealthFindings: readonly Finding[] = [buildRate, shrinkingMoney];
