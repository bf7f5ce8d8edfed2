// Tasks that earn coins: what is counted is paid by itself, the others are claimed and reviewed.
import type { FastifyRequest } from 'fastify';
import { formatCoins } from '#core/model/coins.ts';
import type { PadashNamad, PadashTekrar } from '#core/model/enums.ts';
import { addMonths, type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import { type TextTriple, textsIn } from '#core/model/language.ts';
import { languageOfPerson } from '#server/people/language.ts';
import type { Database } from '#server/store/database.ts';
import { type Condition, countOf } from './abilities.ts';
import { book, findEntry, type Teller, tellOwner } from './ledger.ts';

export interface Reward {
  readonly id: string;
  readonly title: TextTriple;
  readonly description: TextTriple;
  readonly rials: number;
  readonly repeat: PadashTekrar;
  readonly symbol: PadashNamad;
  /** Where the task is done. */
  readonly link?: string;
  /** Without one the person says that it is done, and the office looks. */
  readonly condition?: Condition;
}

export const rewards: readonly Reward[] = [
  {
    id: 'monthly-records',
    title: ['یک ماه با حساب‌وکتاب', 'A month on the books', 'شهر من الحساب'],
    description: ['در یک ماه ۲۰ تراکنش ثبت کن.', 'Record 20 transactions in a month.', 'سجّل ٢٠ معاملة خلال شهر.'],
    rials: 100_000,
    repeat: 'mahane',
    symbol: 'star',
    condition: { ability: 'transaction', count: 20 },
  },
  {
    id: 'first-goal',
    title: ['اولین هدف پس‌انداز', 'Your first savings goal', 'أول هدف ادخار'],
    description: ['بگو برای چه پس‌انداز می‌کنی.', 'Say what you are saving for.', 'قل لنا لماذا تدخر.'],
    rials: 50_000,
    repeat: 'yekbar',
    symbol: 'other',
    condition: { ability: 'hadaf', count: 1 },
  },
  {
    id: 'told-others',
    title: ['معرفی وارنو به دوستانت', 'Tell others about Varnu', 'عرّف الآخرين بوارنو'],
    description: [
      'در صفحه‌ات لینک دعوتت را بگذار و نشانی‌اش را برایمان بفرست.',
      'Put your invite link on your page and send us the address.',
      'ضع رابط دعوتك في صفحتك وأرسل لنا عنوانها.',
    ],
    rials: 300_000,
    repeat: 'mahane',
    symbol: 'instagram',
    link: '/app/moaref',
  },
  {
    id: 'opinion',
    title: ['نظرت درباره‌ی وارنو', 'Your opinion of Varnu', 'رأيك في وارنو'],
    description: [
      'در درخواستت بنویس چه چیزی خوب است و چه کم است.',
      'Write in your claim what is good and what is missing.',
      'اكتب في طلبك ما هو جيد وما الذي ينقص.',
    ],
    rials: 200_000,
    repeat: 'yekbar',
    symbol: 'star',
  },
];

export const findReward = (id: string) => rewards.find((reward) => reward.id === id);

/** The running month for what can be earned every month; undefined for what is earned once. */
export const monthOf = ({ repeat }: Reward) => (repeat === 'mahane' ? yearMonthOf(Date.now()) : undefined);

const periodText = (month?: YearMonth) => (month ? `${month.year}-${String(month.month).padStart(2, '0')}` : '');

/** "1405-10"; empty for what is earned once. */
export const periodOf = (reward: Reward) => periodText(monthOf(reward));

/** Books what the person has earned by now, also in the month that just ended, and gives what was new. */
export function payEarned(db: Database, owner: string): readonly Reward[] {
  return rewards.flatMap((reward) => {
    const { condition, id } = reward;
    if (!condition) return [];
    const present = monthOf(reward);
    const earned = (present ? [addMonths(present, -1), present] : [undefined]).filter((month) => {
      const period = periodText(month);
      // Nothing is counted any more once it is paid.
      if (findEntry(db, { owner, kind: 'padash', about: id, period })) return false;
      return countOf(db, owner, condition.ability, month) >= condition.count && payReward(db, owner, reward, period);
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

/** Once in each period. */
export const payReward = (db: Database, owner: string, { id, rials }: Reward, period: string) =>
  book(db, { owner, kind: 'padash', about: id, period }, rials);

export function tellOfReward(server: Teller, owner: string, { title, rials }: Reward) {
  const language = languageOfPerson(server.db, owner);
  const t = textsIn[language];
  const [name, coins] = [t(...title), formatCoins(rials, language)];
  tellOwner(server, owner, {
    event: 'padash.taeed',
    type: 'success',
    title: t('پاداش گرفتی', 'You earned a reward', 'حصلت على مكافأة'),
    message: t(
      `${coins} برای «${name}» به کیف پولت آمد.`,
      `${coins} for “${name}” is in your wallet.`,
      `وصل ${coins} إلى محفظتك عن «${name}».`,
    ),
  });
}
