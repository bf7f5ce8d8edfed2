// How a goal is getting on, in a sentence with its figures.

import { dayNumber } from '#core/model/day-number.ts';
import type { BiteTone, HadafPace } from '#core/model/enums.ts';
import type { Explanation } from '#core/model/explanation.ts';
import { formatNumber, formatPercent } from '#core/model/format.ts';
import type { GoalPace } from '#core/model/goals/pace.ts';
import type { GoalValue } from '#core/model/goals/value.ts';
import { type AppLanguage, textsIn } from '#core/model/language.ts';
import type { MoneyWriter } from '#core/model/money-writer.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { englishMonths } from './english-months.ts';

/**
 * The tone follows from the kind alone, except that explainGoal softens 'behind' to neutral while
 * the pace still counts as on track. A new kind does not compile until it has a tone here.
 */
const tones: Readonly<Record<HadafPace, BiteTone>> = {
  reached: 'ok',
  ahead: 'ok',
  onTrack: 'ok',
  behind: 'risk',
  noHistory: 'neutral',
  unreachable: 'watch',
};

/** In days. So much earlier than its deadline a goal is ahead. */
const ahead = 31;

/**
 * The first match wins, so the order is the rule: a reached goal is not called behind, and a
 * shortfall is told even when there is no monthly pace to judge by.
 */
function paceKindOf({ tarikhHadaf }: Hadaf, { progress }: GoalValue, pace: GoalPace): HadafPace {
  const { monthly, date, behind } = pace;
  if (progress >= 1) return 'reached';
  if (behind > 0) return 'behind';
  if (monthly === null) return 'noHistory';
  if (date === null) return 'unreachable';
  // The forecast must fall more than 31 days before the deadline: 40 days early is ahead, exactly
  // 31 is still onTrack. Without a deadline there is nothing to be ahead of, so the goal is
  // onTrack.
  return tarikhHadaf && dayNumber(tarikhHadaf) - dayNumber(date) > ahead ? 'ahead' : 'onTrack';
}

interface Words {
  readonly language: AppLanguage;
  readonly money: MoneyWriter;
}

/** Nothing about a goal whose worth nobody knows. */
export function explainGoal(
  goal: Hadaf,
  value: GoalValue,
  pace: GoalPace,
  { language, money }: Words,
): Explanation | undefined {
  // Written as a negation so that a NaN target is turned away along with zero and negative ones.
  // The caller then gets undefined instead of a sentence.
  if (!value.isPriced || !(value.target > 0)) return;
  const t = textsIn[language];
  const kind = paceKindOf(goal, value, pace);
  const percent = formatPercent(value.progress * 100, language);
  // Only the ahead and onTrack sentences speak of months, but the texts of all kinds are built on
  // each call, so null needs a number here.
  const months = pace.monthsLeft ?? 0;
  // Zero stands for no monthly amount: the behind sentence then names the whole shortfall, and the
  // row for it is dropped.
  const needed = pace.neededMonthly ?? 0;
  const texts: Readonly<Record<HadafPace, string>> = {
    reached: t(`به «${goal.onvan}» رسیدی`, `You reached “${goal.onvan}”`, `وصلت إلى «${goal.onvan}»`),
    ahead: t(
      `${percent} راه، جلوتر از برنامه: ${months} ماه مانده`,
      `${percent} of the way, ahead of plan: ${englishMonths(months)} to go`,
      `${percent} من الطريق، متقدم على الخطة: بقي ${months} أشهر`,
    ),
    onTrack: t(
      `${percent} راه؛ با این روند ${months} ماه مانده`,
      `${percent} of the way, at this pace ${englishMonths(months)} to go`,
      `${percent} من الطريق؛ بهذه الوتيرة بقي ${months} أشهر`,
    ),
    behind: needed
      ? t(
          `${percent} راه؛ برای رسیدن به مهلت ماهی ${money.ofRials(needed)} لازم است`,
          `${percent} of the way; ${money.ofRials(needed)} a month is needed to make the deadline`,
          `${percent} من الطريق؛ يلزم ${money.ofRials(needed)} شهريًا للوصول في الموعد`,
        )
      : t(
          `${percent} راه؛ برای مهلتش ${money.ofRials(pace.behind)} کم دارد`,
          `${percent} of the way; ${money.ofRials(pace.behind)} short for its deadline`,
          `${percent} من الطريق؛ ينقصه ${money.ofRials(pace.behind)} لموعده`,
        ),
    noHistory: t(
      `${percent} راه؛ هنوز سابقه‌ای برای برآورد نیست`,
      `${percent} of the way; no history yet to forecast`,
      `${percent} من الطريق؛ لا سجل بعد للتقدير`,
    ),
    unreachable: t(
      `${percent} راه؛ با این روند به آن نمی‌رسی`,
      `${percent} of the way; at this pace it will not get there`,
      `${percent} من الطريق؛ بهذه الوتيرة لن تصل`,
    ),
  };
  const row = (label: string, rials: number) => ({ label, value: money.ofRials(rials) });
  // Saved and Target are in every explanation, the other rows only with a figure behind them. A
  // monthly pace of 0 is still shown, since just null hides it, while 0 months of history are not.
  return {
    text: texts[kind],
    // One that has only just begun is told what it takes; nobody is blamed yet.
    tone: kind === 'behind' && pace.isOnTrack ? 'neutral' : tones[kind],
    emoji: kind === 'reached' ? '🎉' : '🎯',
    rows: [
      row(t('جمع‌شده', 'Saved', 'المُجمَّع'), value.current),
      row(t('هدف', 'Target', 'الهدف'), value.target),
      ...(pace.monthly !== null ? [row(t('روند ماهانه', 'Monthly pace', 'الوتيرة الشهرية'), pace.monthly)] : []),
      ...(pace.historyMonths > 0
        ? [
            {
              label: t('ماه‌های سابقه', 'Months of history', 'أشهر السجل'),
              value: formatNumber(pace.historyMonths, { language }),
            },
          ]
        : []),
      ...(needed > 0 ? [row(t('لازم در ماه', 'Needed monthly', 'اللازم شهريًا'), needed)] : []),
    ],
  };
}
