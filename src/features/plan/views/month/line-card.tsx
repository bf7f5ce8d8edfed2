// One line of the plan. What is not fixed can be moved, up to what no other line takes.
import { Button } from 'react-aria-components/Button';
import { formatPercent } from '#core/model/format.ts';
import type { PlanLine } from '#core/model/plan/month-answer.ts';
import { Amount, useMoney, useServerText } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { RangeSlider } from '#core/ui/fields/range-slider.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { inkOf, tintOf } from '#core/ui/theme/palette.ts';
import { LineBadge } from './line-badge.tsx';

interface LineCardProps {
  line: PlanLine;
  color: string;
  /**
   * The amount to show now. The card reads this and not the line's own amountRial, so the parent
   * decides what is current.
   */
  value: number;
  /**
   * Serves only to work out the percentage; the limit for moving is most.
   */
  income: number;
  /** The most that it can get. */
  most: number;
  step: number;
  /** Without it the line is fixed. */
  onChanged?: ((value: number) => void) | undefined;
}

/**
 * Holds no amount itself: each move is reported through onChanged, and the card follows when the
 * parent passes the new value back.
 */
export function LineCard({ line, color, value, income, most, step, onChanged }: LineCardProps) {
  const { key, title, note, approx } = line;
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const textOf = useServerText();
  // Held at 1, so a line larger than the income reads as 100 percent, and 0 when there is no
  // income to divide by.
  const share = income > 0 ? Math.min(value / income, 1) : 0;
  // The controls need both a callback and room to move. With a most of 0 a slider would have no
  // range, so even a movable line then gets the plain track, which shows its share of the income.
  return (
    <AppCard id={`plan.line.${key}`}>
      <div className="flex flex-col gap-8">
        <div className="capped-growth flex flex-wrap items-start gap-12">
          <LineBadge color={color} line={line} />
          <div className="flex min-w-0 grow basis-[9rem] flex-wrap items-baseline justify-between gap-x-10">
            <h3 className="line-clamp-2 text-body-large font-bold">{textOf(title)}</h3>
            <Amount className="text-body-large font-black" text={money.ofRials(value)} wraps />
            <p className="w-full text-end text-caption text-text-muted">
              {formatPercent(share * 100, language)}
              {approx && `  •  ${t('تقریبی', 'approx.', 'تقريبي')}`}
            </p>
            {note && <p className="w-full text-caption text-text-muted">{textOf(note)}</p>}
          </div>
        </div>
        {onChanged && most > 0 ? (
          <Mover
            color={color}
            id={key}
            most={most}
            onChanged={onChanged}
            step={step}
            title={textOf(title)}
            value={value}
          />
        ) : (
          <ProgressTrack color={color} height={6} value={share} />
        )}
      </div>
    </AppCard>
  );
}

interface MoverProps extends Pick<LineCardProps, 'color' | 'value' | 'most' | 'step'> {
  id: string;
  title: string;
  /**
   * Required here, unlike on the card, because the card draws the mover only after checking that
   * it is there.
   */
  onChanged: (value: number) => void;
}

function Mover({ id, title, color, value, most, step, onChanged }: MoverProps) {
  const t = useTexts();
  const money = useMoney();
  // The size of one step as money, used in the spoken labels of both buttons.
  const amount = money.ofRials(step);
  // Keeps the result between 0 and most, so the last step may be a shorter one. With a step of
  // 100,000 and a most of 1,000,000, going up from 950,000 gives 1,000,000, and going down from
  // 50,000 gives 0.
  const move = (by: number) => onChanged(Math.min(Math.max(value + by, 0), most));
  // A button at its end of the range gets no handler, which is what disables it. The slider
  // reports to onChanged directly and relies on its own max and step, not on the clamp above.
  return (
    <div className="capped-growth flex items-center gap-10">
      <StepButton
        color={color}
        icon="remove"
        id={`plan.minus.${id}`}
        label={t(`${amount} کمتر برای ${title}`, `${amount} less for ${title}`, `${amount} أقل لـ${title}`)}
        onPress={value > 0 ? () => move(-step) : undefined}
      />
      <RangeSlider
        color={color}
        label={title}
        max={most}
        onChanged={onChanged}
        step={step}
        value={value}
        valueText={money.ofRials(value)}
      />
      <StepButton
        color={color}
        icon="add"
        id={`plan.plus.${id}`}
        label={t(`${amount} بیشتر برای ${title}`, `${amount} more for ${title}`, `${amount} أكثر لـ${title}`)}
        onPress={value < most ? () => move(step) : undefined}
      />
    </div>
  );
}

interface StepButtonProps {
  id: string;
  icon: IconName;
  label: string;
  color: string;
  /**
   * Has to be passed even when there is nothing to do: undefined means disabled, so the state of
   * the button and its action cannot drift apart.
   */
  onPress: (() => void) | undefined;
}

/**
 * The before: layer reaches past the round face on all sides, which makes the area to press larger
 * than what is seen. The ink colour is left out when disabled, because an inline style would win
 * over the class for disabled text.
 */
const StepButton = ({ id, icon, label, color, onPress }: StepButtonProps) => (
  <Button
    aria-label={label}
    className="relative grid size-34 shrink-0 place-items-center rounded-full before:absolute before:-inset-5 data-disabled:text-text-disabled"
    id={id}
    isDisabled={!onPress}
    onPress={() => {
      // A disabled button sends no press, so the tick is felt only when a step is really taken.
      tick();
      onPress?.();
    }}
    style={{ background: tintOf(color), ...(onPress && { color: inkOf(color) }) }}
  >
    <Icon name={icon} size={18} />
  </Button>
);
