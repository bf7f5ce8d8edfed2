// What would change if the household saved more each month, or less.

import type { Texts } from '#core/model/language.ts';
import { useMoney, useServerText } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { RangeSlider } from '#core/ui/fields/range-slider.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { colorOf, readableColorOf } from '#core/ui/theme/palette.ts';
import { isMoved, type MovedEvent } from '../logic/timeline.ts';
import { daysEarlierText, daysLaterText } from './texts.ts';
import type { WhatIfState } from './use-what-if.ts';

interface WhatIfCardProps {
  /**
   * The slider works on positions, not amounts: position i stands for steps[i]. With steps of
   * -100, 0 and 100, a change of 0 puts the thumb at 1, and moving it to 2 calls onChanged with
   * 100. With fewer than two steps there is no slider.
   */
  steps: readonly number[];
  /** One of the steps. */
  change: number;
  onChanged: (change: number) => void;
  /**
   * An error hides the answer, and with neither the hint to slide is shown. isBusy only adds the
   * spinner, so the earlier text stays readable meanwhile.
   */
  state: WhatIfState;
}

export function WhatIfCard({ steps, change, onChanged, state: { answer, error, isBusy } }: WhatIfCardProps) {
  const t = useTexts();
  const money = useMoney();
  const textOf = useServerText();
  const title = t('اگه ماهی بیشتر کنار بذارم...', 'What if I save more...', 'ماذا لو ادخرت أكثر...');
  // The amount is formatted without its sign, as the words for less and more already tell the
  // direction. The label is also the key of its paragraph, so a new text mounts it anew and the
  // appearing animation runs again.
  const label = changeText(t, change, money.ofRials(Math.abs(change)));
  const accent = change < 0 ? 'warning' : 'primary';
  return (
    <AppCard>
      <h2 className="flex items-center gap-8 text-title-medium">
        <Icon color={colorOf(accent)} name="tune" size={20} />
        <span className="grow">{title}</span>
        {isBusy && <BusySpinner size={16} />}
      </h2>
      <p className="animate-appear pt-8 text-title font-black" key={label} style={{ color: readableColorOf(accent) }}>
        {label}
      </p>
      {steps.length > 1 && (
        <RangeSlider
          color={colorOf(accent)}
          id="timeline.whatif"
          label={title}
          max={steps.length - 1}
          onChanged={(index) => onChanged(steps[index]!)}
          value={steps.indexOf(change)}
          valueText={label}
        />
      )}
      <p aria-live="polite" className={`text-caption ${error ? 'text-danger' : 'text-text-muted'}`}>
        {error ??
          (answer
            ? textOf(summaryOf(t, answer.events.filter(isMoved)))
            : t(
                'اسلایدر رو بکش تا ببینی تاریخ هدف‌هات چقدر جابه‌جا می‌شه.',
                'Slide to see how your goal dates move.',
                'اسحب لترى كيف تتحرك مواعيد أهدافك.',
              ))}
      </p>
    </AppCard>
  );
}

function changeText(t: Texts, change: number, amount: string): string {
  if (change === 0) return t('همین روند فعلی', 'Current pace', 'الوتيرة الحالية');
  return change < 0
    ? t(`ماهی ${amount} کمتر`, `${amount} less a month`, `${amount} أقل شهريًا`)
    : t(`ماهی ${amount} بیشتر`, `${amount} more a month`, `${amount} أكثر شهريًا`);
}

/**
 * Takes events already filtered by isMoved. Only the first is spelled out; the rest are counted.
 */
function summaryOf(t: Texts, [first, ...others]: readonly MovedEvent[]): string {
  if (!first) return t('تاریخ هدف‌ها تغییری نمی‌کنه.', 'Goal dates stay the same.', 'لا تتغير مواعيد الأهداف.');
  const { title, newDate, shiftDays } = first;
  // A null date is tested first, since a goal that is not reached has no shift to speak of.
  // Otherwise the sign picks the wording and is dropped: -30 goes to daysEarlierText as 30.
  const change =
    newDate === null
      ? t('با این سرعت نمی‌رسه', 'won’t be reached at this pace', 'لن يتحقق بهذه الوتيرة')
      : shiftDays < 0
        ? daysEarlierText(t, -shiftDays)
        : daysLaterText(t, shiftDays);
  // Three moved goals end in "and 2 more"; with a single one the next line leaves this out.
  const more = t(`و ${others.length} هدف دیگه`, `and ${others.length} more`, `و${others.length} أهداف أخرى`);
  return `${t(`«${title}»`, `"${title}"`, `«${title}»`)} ${change}${others.length > 0 ? ` ${more}` : ''}`;
}
