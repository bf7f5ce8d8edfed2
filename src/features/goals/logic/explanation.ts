// How a goal is getting on, in a sentence with its figures.
import type { BiteTone, HadafPace } from '#core/model/enums.ts';
import type { Explanation } from '#core/model/explanation.ts';
import { formatNumber, formatPercent } from '#core/model/format.ts';
import type { GoalPace } from '#core/model/goals/pace.ts';
import type { GoalValue } from '#core/model/goals/value.ts';
import type { When } from '#core/model/jalali.ts';
import { type AppLanguage, textsIn } from '#core/model/language.ts';
import type { MoneyWriter } from '#core/model/money-writer.ts';
import type { Hadaf } from '#core/model/records/hadaf.ts';
import { englishMonths } from './english-months.ts';

const tones: Readonly<Record<HadafPace, BiteTone>> = {
  reached: 'ok',
  ahead: 'ok',
  onTrack: 'ok',
  behind: 'risk',
  noHistory: 'neutral',
  unreachable: 'watch',
};

/** Of the calendar: a deadline on the first of a month is as far away as one on its last. */
function monthsAhead(deadline: string, today: When): number {
  const [end, now] = [new Date(deadline), new Date(today)];
  return (end.getFullYear() - now.getFullYear()) * 12 + end.getMonth() - now.getMonth();
}

function paceKindOf({ tarikhHadaf }: Hadaf, { progress }: GoalValue, pace: GoalPace, today: When): HadafPace {
  const { isOnTrack, historyMonths, monthsLeft } = pace;
  if (progress >= 1) return 'reached';
  if (!isOnTrack) return 'behind';
  if (historyMonths === 0) return 'noHistory';
  if (monthsLeft === null) return 'unreachable';
  return tarikhHadaf && monthsAhead(tarikhHadaf, today) > monthsLeft ? 'ahead' : 'onTrack';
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
  today: When,
  { language, money }: Words,
): Explanation | undefined {
  if (!value.isPriced || !(value.target > 0)) return;
  const t = textsIn[language];
  const kind = paceKindOf(goal, value, pace, today);
  const percent = formatPercent(value.progress * 100, language);
  const months = pace.monthsLeft ?? 0;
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
          `${percent} راه؛ با این روند به مهلت نمی‌رسد`,
          `${percent} of the way; it will miss its deadline at this pace`,
          `${percent} من الطريق؛ لن يصل في موعده بهذه الوتيرة`,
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
  return {
    text: texts[kind],
    tone: tones[kind],
    emoji: kind === 'reached' ? '🎉' : '🎯',
    rows: [
      row(t('جمع‌شده', 'Saved', 'المُجمَّع'), value.current),
      row(t('هدف', 'Target', 'الهدف'), value.target),
      ...(pace.historyMonths > 0
        ? [
            row(t('روند ماهانه', 'Monthly pace', 'الوتيرة الشهرية'), pace.monthly),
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
