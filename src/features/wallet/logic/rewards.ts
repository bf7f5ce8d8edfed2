// Tasks that earn coins, as the server tells of them. Amounts are in rials.
import { PadashDaryaftVaziat } from '#core/model/enums.ts';
import { count, lenient, lenientMany, lenientTextOr, time } from '#core/model/lenient-fields.ts';
import { readAmount } from '#core/model/money.ts';
import { record } from '#core/model/record.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';

const amount = lenient(readAmount);

export const Reward = record('Reward', {
  id: lenientTextOr(''),
  onvan: lenientTextOr(''),
  tozihat: lenientTextOr(''),
  mablaghRial: amount,
  /** The server counts "khodkar" by itself; for the others the person says that it is done. */
  noe: lenient((value) => (value === 'khodkar' ? value : 'dasti')),
  tekrar: lenient((value) => (value === 'mahane' ? value : 'yekbar')),
  /** Where the task is done; often without "https://". */
  link: lenientTextOr(''),
  namad: lenientTextOr(''),
  vaziat: lenient((value) => PadashDaryaftVaziat.find((status) => status === value) ?? 'none'),
  daryaftAt: time,
  radDalil: lenientTextOr(''),
  pishraftFeli: count,
  pishraftHadaf: count,
});
export type Reward = ReturnType<typeof Reward.read>;

export const Rewards = record('Rewards', { padashha: lenientMany(Reward.read), jamDaryaftRial: amount });
export type Rewards = ReturnType<typeof Rewards.read>;

/** The first word that the symbol holds decides. */
const icons: readonly (readonly [word: RegExp, icon: IconName])[] = [
  [/instagram/i, 'camera_alt'],
  [/market|bazaar/i, 'storefront'],
  [/star|review/i, 'star'],
  [/telegram/i, 'send'],
];
export const rewardIcon = (symbol: string): IconName =>
  icons.find(([word]) => word.test(symbol))?.[1] ?? 'emoji_events';
