// Tasks that earn coins: what is counted is paid by itself, the others are claimed and reviewed.
import type { FastifyRequest } from 'fastify';
import { formatCoins } from '#core/model/coins.ts';
import type { PadashNamad, PadashTekrar } from '#core/model/enums.ts';
import { addMonths, jalaliMonthStart, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import { textOf, wholeOrZero } from '#core/model/json.ts';
import { type TextTriple, textsIn } from '#core/model/language.ts';
import { RewardDefinition } from '#core/model/records/reward-definition.ts';
import type { Database } from '#server/store/database.ts';
import { entityOf, everybody, findStored, listRecords, type StoredRecord } from '#server/store/records.ts';
import { type Condition, countOf, isAbility } from './abilities.ts';
import { inLanguages, isGiven, rewardKind } from './given.ts';
import { book, type Entry, entriesAbout, monthBooked, type Teller, tellOwner } from './ledger.ts';

export interface Reward {
  readonly id: string;
  readonly title: TextTriple;
  readonly description: TextTriple;
  readonly rials: number;
  readonly repeat: PadashTekrar;
  readonly symbol: PadashNamad;
  /** Where the task is done. */
  readonly link: string;
  /** Without one the person says that it is done, and the office looks. */
  readonly condition: Condition | undefined;
  readonly isActive: boolean;
  /** In epoch milliseconds; 0 for what could be earned all along. */
  readonly madeAt: number;
  /** What was done before that counts, too. */
  readonly paysEarlier: boolean;
}

function rewardOf(stored: StoredRecord): Reward {
  const { id, onvan, tozihat, mablagh, noe, tekrar, namad, link, shartKey, shartMeghdar, faal, gozashte } =
    RewardDefinition.read(entityOf(stored));
  return {
    id,
    title: inLanguages(onvan),
    description: inLanguages(tozihat),
    rials: mablagh * 10,
    repeat: tekrar,
    symbol: namad,
    link,
    condition: noe === 'khodkar' && isAbility(shartKey) ? { ability: shartKey, count: shartMeghdar } : undefined,
    isActive: faal && (noe === 'dasti' || isAbility(shartKey)),
    madeAt: isGiven(id) ? 0 : Date.parse(textOf(stored.madeAt)) || 0,
    paysEarlier: gozashte,
  };
}

/** Those that can be earned at the moment, in the order of the office. */
export const rewardsIn = (db: Database): readonly Reward[] =>
  listRecords(db, everybody, rewardKind)
    .sort(
      (a, b) =>
        wholeOrZero(a.doc.tartib) - wholeOrZero(b.doc.tartib) || textOf(a.madeAt).localeCompare(textOf(b.madeAt)),
    )
    .map(rewardOf)
    .filter(({ isActive }) => isActive);

/** Also one that was deleted: wallets still name it. */
export function findReward(db: Database, id: string): Reward | undefined {
  const stored = findStored(db, everybody, rewardKind, id);
  return stored && rewardOf(stored);
}

/** The running month for what can be earned every month; undefined for what is earned once. */
export const monthOf = ({ repeat }: Reward) => (repeat === 'mahane' ? yearMonthOf(Date.now()) : undefined);

const periodText = (month?: YearMonth) => (month ? `${month.year}-${String(month.month).padStart(2, '0')}` : '');

/** "1405-10"; empty for what is earned once. */
export const periodOf = (reward: Reward) => periodText(monthOf(reward));

/** The months for which it can still be paid: the running one, and the last one where it was promised by then. */
function openMonths(reward: Reward): readonly (YearMonth | undefined)[] {
  const present = monthOf(reward);
  if (!present || reward.madeAt >= +jalaliMonthStart(present)) return [present];
  return [addMonths(present, -1), present];
}

/** How often somebody has done what a reward asks for. */
export const progressOf = (db: Database, owner: string, reward: Reward, month = monthOf(reward)): number =>
  reward.condition
    ? countOf(db, owner, reward.condition.ability, { month, ...(!reward.paysEarlier && { since: reward.madeAt }) })
    : 0;

/** Books what the person has earned by now, also in the month that just ended, and gives what was new. */
export function payEarned(db: Database, owner: string): readonly Reward[] {
  return rewardsIn(db).flatMap((reward) => {
    const { condition, id } = reward;
    if (!condition) return [];
    const earned = openMonths(reward).filter((month) => {
      const period = periodText(month);
      // Nothing is counted any more once it is paid.
      if (paymentOf(db, owner, id, period)) return false;
      return progressOf(db, owner, reward, month) >= condition.count && payReward(db, owner, reward, period);
    });
    return earned.map(() => reward);
  });
}

/** For routes that show coins: everything that was earned is in the wallet by then. */
export const paidUp = (server: Teller) => ({
  preHandler: async ({ person }: FastifyRequest) => {
    for (const reward of payEarned(server.db, person.id)) tellOfReward(server, person.id, reward);
  },
});

/**
 * With what it was paid for that period. Where the office has made a monthly reward of one for once, or the other way round,
 * what was paid before counts: nobody gets the same twice for a correction.
 */
export function paymentOf(db: Database, owner: string, id: string, period: string): Entry | undefined {
  return entriesAbout(db, { owner, kind: 'padash', about: id }).find((entry) => {
    const month = monthBooked(entry);
    if (period === '') return true;
    return month ? periodText(month) === period : periodText(yearMonthOf(entry.createdAt)) >= period;
  });
}

/** Once in each period. */
export const payReward = (db: Database, owner: string, { id, rials }: Pick<Reward, 'id' | 'rials'>, period: string) =>
  !paymentOf(db, owner, id, period) && book(db, { owner, kind: 'padash', about: id, period }, rials);

export function tellOfReward(server: Teller, owner: string, { title, rials }: Pick<Reward, 'title' | 'rials'>) {
  tellOwner(server, owner, (language) => {
    const t = textsIn[language];
    const [name, coins] = [t(...title), formatCoins(rials, language)];
    return {
      event: 'padash.taeed',
      type: 'success',
      title: t('پاداش گرفتی', 'You earned a reward', 'حصلت على مكافأة'),
      message: t(
        `${coins} برای «${name}» به کیف پولت آمد.`,
        `${coins} for “${name}” is in your wallet.`,
        `وصل ${coins} إلى محفظتك عن «${name}».`,
      ),
    };
  });
}
