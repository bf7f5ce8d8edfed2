// A small round mark that carries a hint and opens what the hint is about.
import { Button } from 'react-aria-components/Button';
import type { GapHintTone } from '#core/model/enums.ts';
import { WithTooltip } from '../buttons/icon-label-button.tsx';
import { Icon, type IconName } from '../icons/icon.tsx';

export interface InfoBannerProps {
  icon: IconName;
  /** Read out, and shown when the mouse or the keyboard rests on it. */
  text: string;
  onPress: () => void;
  /** Something is missing, or something was found. */
  tone: GapHintTone;
}

const looks: Readonly<Record<GapHintTone, string>> = {
  warning: 'bg-warning-soft text-warning',
  info: 'bg-primary/14 text-primary',
};

export const InfoBanner = ({ icon, text, onPress, tone }: InfoBannerProps) => (
  <WithTooltip label={text}>
    <Button
      aria-label={text}
      className={`relative grid size-28 shrink-0 place-items-center rounded-full before:absolute before:-inset-8 ${looks[tone]}`}
      onPress={onPress}
    >
      <Icon name={icon} size={16} />
    </Button>
  </WithTooltip>
);
