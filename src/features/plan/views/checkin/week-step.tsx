// What was spent this week, beside a usual one.
import { useAtomValue } from 'jotai';
import type { CheckinTone } from '#core/model/enums.ts';
import type { Texts } from '#core/model/language.ts';
import { Amount, KeyFigure, useMoney, useServerText } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { ShadowPanel } from '#core/ui/cards/accent-surfaces.tsx';
import { HeroIconBadge } from '#core/ui/cards/hero-icon-badge.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { type ColorToken, colorOf } from '#core/ui/theme/palette.ts';
import { isWeekOver } from '../../logic/checkin.ts';
import { CheckinPage, NextButton, type StepProps } from './checkin-page.tsx';
import { streakText } from './texts.ts';

/**
 * Holds names of palette colours, not colours: colorOf has to turn them into a value before the
 * bar can use them.
 */
const toneColors: Readonly<Record<CheckinTone, ColorToken>> = { good: 'success', watch: 'warning', neutral: 'info' };

/**
 * Two comparisons stand on this page. The bars set the spent sum against the usual one, while the
 * chip repeats the percentage that came with the checkin; it is not worked out from the bars, so
 * the two need not agree.
 */
export function WeekStep({ checkin, onNext }: StepProps) {
  const { number, streakWeeks, week } = checkin;
  const { label, valueRial: spent, usualRial: usual, deltaPct: change, tone, text } = number;
  const t = useTexts();
  const money = useMoney();
  const textOf = useServerText();
  // One text for the key figure and the first bar, so that they cannot differ.
  const sum = money.ofRials(spent);
  // The common scale of both bars: the larger sum fills its bar and the other is drawn in
  // proportion. Spent 3,000,000 against a usual 2,000,000 gives 1 and about 0.67. The 1 at the end
  // keeps the division sound when both are 0, and both bars are then empty.
  const most = Math.max(spent, usual, 1);
  // Today is read from an atom, so the page is drawn again when that value changes. The result
  // changes only the wording, not the sums or the bars.
  const isOver = isWeekOver(week, useAtomValue(todayProvider));
  // An empty label from the server falls back to a wording of our own. A usual sum under 1 rial is
  // written as a dash, since no amount is known to compare with. A change of null leaves the chip
  // out, which differs from 0: that one is told as "As usual".
  return (
    <CheckinPage
      checkin={checkin}
      footer={<NextButton onPress={onNext} />}
      hero={<HeroIconBadge icon="account_balance_wallet" />}
      title={
        isOver
          ? t('هفته‌ی قبل چطور گذشت؟', 'How did last week go?', 'كيف مر الأسبوع الماضي؟')
          : t('این هفته چطور گذشت؟', 'How did this week go?', 'كيف مر هذا الأسبوع؟')
      }
    >
      <p>
        <span className="block text-caption opacity-80">
          {textOf(label) || t('خرج این هفته', 'Spent this week', 'مصروف هذا الأسبوع')}
        </span>
        <KeyFigure isCentered text={sum} />
      </p>
      <ShadowPanel>
        <div className="flex flex-col gap-12 text-start">
          <Bar
            color={colorOf(toneColors[tone])}
            label={isOver ? t('هفته‌ی قبل', 'Last week', 'الأسبوع الماضي') : t('این هفته', 'This week', 'هذا الأسبوع')}
            share={spent / most}
            text={sum}
          />
          <Bar
            color="rgb(255 255 255 / 45%)"
            label={t('هفته‌های معمولت', 'Your usual week', 'أسبوعك المعتاد')}
            share={usual / most}
            text={usual < 1 ? '-' : money.ofRials(usual)}
          />
          {change !== null && (
            <span>
              <StatusChip icon={change > 0 ? 'trending_up' : 'trending_down'} label={changeText(t, change, isOver)} />
            </span>
          )}
        </div>
      </ShadowPanel>
      {text && <p className="text-body-large font-semibold">{textOf(text)}</p>}
      {streakWeeks > 0 && (
        <span>
          <StatusChip icon="local_fire_department" label={streakText(t, streakWeeks)} />
        </span>
      )}
    </CheckinPage>
  );
}

/** Told against the same days of a usual week, while the bars show whole weeks. */
function changeText(t: Texts, change: number, isOver: boolean): string {
  // The sign is dropped here because the words carry it: -12 becomes "12% less than usual" for a
  // week that is over.
  const size = Math.abs(change);
  // A running week is compared with the same days only, so the wording has to say so; a finished
  // one needs no such limit.
  const [fa, en, ar] = isOver
    ? ['معمول', 'usual', 'المعتاد']
    : ['همین روزهای هفته‌ی معمول', 'on the same days of a usual week', 'الأيام نفسها في أسبوع معتاد'];
  if (change > 0) return t(`${size}٪ بیشتر از ${fa}`, `${size}% more than ${en}`, `أكثر من ${ar} بـ ${size}٪`);
  if (change < 0) return t(`${size}٪ کمتر از ${fa}`, `${size}% less than ${en}`, `أقل من ${ar} بـ ${size}٪`);
  // Left for a change of 0, as the caller has already kept null out.
  return t('مثل همیشه', 'As usual', 'كالمعتاد');
}

interface BarProps {
  label: string;
  text: string;
  /** From 0 to 1. */
  share: number;
  /**
   * Any CSS colour, not a palette name: one caller passes a resolved token and the other an rgb()
   * value.
   */
  color: string;
}

const Bar = ({ label, text, share, color }: BarProps) => (
  <span className="flex flex-col gap-6">
    <span className="flex flex-wrap justify-between gap-x-10 text-caption">
      <span className="opacity-80">{label}</span>
      <Amount className="font-bold" text={text} wraps />
    </span>
    <ProgressTrack color={color} height={10} value={share} />
  </span>
);
