// Five stars for questions of satisfaction.
import { Radio, RadioGroup } from 'react-aria-components/RadioGroup';
import { haptic } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '../icons/icon.tsx';
import { scaled } from '../theme/scaled.ts';

export interface StarRatingProps {
  /** 1 to 5; 0 while there is no rating. */
  value: number;
  /** Absent: the stars only show the rating. */
  onChanged?: (stars: number) => void;
  /**
   * Also sets the space around each star: 4% on either side, so 34 gives 1.36 before scaling.
   */
  size?: number;
  label?: string;
}

/**
 * The radio group works with strings, so the rating goes in as text and comes back through Number.
 * A value of 0 becomes null, which keeps the group controlled with no star chosen. Every star up
 * to the value is filled, although only the one equal to it is the selected radio.
 */
export function StarRating({ value, onChanged, size = 34, label }: StarRatingProps) {
  const t = useTexts();
  // Without onChanged the group is read-only, so this does not run and there is no haptic either.
  const rate = (stars: string) => {
    haptic('selection');
    onChanged?.(Number(stars));
  };
  return (
    <RadioGroup
      aria-label={label ?? t('امتیاز', 'Rating', 'التقييم')}
      className="capped-growth flex justify-center"
      isReadOnly={!onChanged}
      onChange={rate}
      orientation="horizontal"
      value={value > 0 ? `${value}` : null}
    >
      {[1, 2, 3, 4, 5].map((star) => (
        <Radio
          aria-label={`${star}`}
          className={`rounded-8 ${star <= value ? 'text-warning' : 'text-field-line'} ${onChanged ? 'cursor-pointer' : 'cursor-default'}`}
          key={star}
          style={{ paddingInline: scaled(size * 0.04) }}
          value={`${star}`}
        >
          <Icon name={star <= value ? 'star' : 'star_border'} size={size} />
        </Radio>
      ))}
    </RadioGroup>
  );
}
