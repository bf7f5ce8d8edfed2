// What the server says of a person's invitations. Amounts are in rials.
import { dayNumber } from '#core/model/day-number.ts';
import type { DaavatVaziat } from '#core/model/enums.ts';
import type { When } from '#core/model/jalali.ts';
import { memberOf } from '#core/model/json.ts';
import { anyText, count, lenient, lenientMany, lenientOne, lenientTextOr, time } from '#core/model/lenient-fields.ts';
import { readAmount } from '#core/model/money.ts';
import { flag, record, text } from '#core/model/record.ts';

const amount = lenient(readAmount);

const statuses: Readonly<Record<string, DaavatVaziat>> = {
  taeed_shode: 'taeedShode',
  rad_shode: 'radShode',
  // So the device's own copy has them.
  taeedShode: 'taeedShode',
  radShode: 'radShode',
};

/** A step of an invited friend. */
export const InviteStep = record('InviteStep', {
  key: lenientTextOr(''),
  onvan: lenientTextOr(''),
  feli: count,
  hadaf: count,
});
export type InviteStep = ReturnType<typeof InviteStep.read>;

export const InvitedFriend = record('InvitedFriend', {
  id: lenientTextOr(''),
  vaziat: lenient((value) => memberOf(statuses, String(value)) ?? 'sabtShode'),
  nam: anyText,
  mobile: anyText,
  pishraftFeli: count,
  /** 0 where nothing is measured. */
  pishraftHadaf: count,
  shartha: lenientMany(InviteStep.read),
});
export type InvitedFriend = ReturnType<typeof InvitedFriend.read>;

/** What a friend has to do before the invitation counts. */
const InviteCondition = record('InviteCondition', { key: lenientTextOr(''), onvan: lenientTextOr(''), meghdar: count });
export type InviteCondition = ReturnType<typeof InviteCondition.read>;

/** For so many confirmed friends there is something extra. */
const InviteBonus = record('InviteBonus', { tedad: count, feli: count, padashRial: amount, onvan: anyText });
export type InviteBonus = ReturnType<typeof InviteBonus.read>;

export const ReferralStatus = record('ReferralStatus', {
  /** The programme is running. */
  faal: flag(),
  code: lenientTextOr(''),
  link: lenientTextOr(''),
  /** The message that is shared. */
  matnEshterakGozari: lenientTextOr(''),
  mandeRial: amount,
  kasbShodeRial: amount,
  padashHarDaavatRial: amount,
  tedadTaeed: count,
  shartha: lenientMany(InviteCondition.read),
  /** The code with which the person came. */
  moarefeMan: text,
  /** Until when one can be entered. */
  mohlatSabtKod: time,
  daavatha: lenientMany(InvitedFriend.read),
  pelekanBadi: lenientOne(InviteBonus.read),
});
export type ReferralStatus = ReturnType<typeof ReferralStatus.read>;

export const isStepDone = ({ feli, hadaf }: InviteStep) => feli >= hadaf;

/** Never 0: the bonus that is reached gives way to the next one. */
export const invitesToBonus = ({ tedad, feli }: InviteBonus) => Math.max(tedad - feli, 1);

/** 0 on the last day. */
export const daysLeftToEnter = (deadline: When, today: When) => Math.max(dayNumber(deadline) - dayNumber(today), 0);
