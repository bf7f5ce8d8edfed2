// What lies over and beside a picture on the dark ground of the viewer.
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { WithTooltip } from '../buttons/icon-label-button.tsx';
import { Icon, type IconName } from '../icons/icon.tsx';

export interface GradientScrimProps {
  /** Hidden controls let taps through to the picture. */
  visible: boolean;
  /**
   * The dark end of the gradient lies at this edge, and it fades out towards the middle of the
   * picture.
   */
  edge: 'top' | 'bottom';
  children: ReactNode;
}

/**
 * Stays in the page when hidden, so that the opacity can fade both ways. Opacity alone would leave
 * unseen buttons that still take taps and keyboard focus; inert takes them out of reach and hides
 * them from screen readers.
 */
export const GradientScrim = ({ visible, edge, children }: GradientScrimProps) => (
  <div
    className={`absolute inset-x-0 from-black/60 to-transparent transition-opacity duration-160 ease-linear ${edge === 'top' ? 'top-0 bg-linear-to-b' : 'bottom-0 bg-linear-to-t'} ${visible ? '' : 'opacity-0'}`}
    inert={!visible}
  >
    {children}
  </div>
);

/** Stands out on a white receipt, too: what lies below gets darker. */
export const onPicture = 'rounded-full bg-white/20 text-white backdrop-brightness-40';

export interface OverlayIconButtonProps {
  icon: IconName;
  /**
   * Serves as the tooltip and as the name for screen readers, since the icon brings no text.
   */
  label: string;
  disabled?: boolean;
  onPress: () => void;
}

/**
 * The button is 44 wide but the visible circle just 36, which leaves 4 on every side that still
 * takes the finger. Shrinking the outer grid to the circle would make it harder to hit.
 */
export const OverlayIconButton = ({ icon, label, disabled, onPress }: OverlayIconButtonProps) => (
  <WithTooltip label={label}>
    <Button
      aria-label={label}
      className="grid size-44 shrink-0 place-items-center data-disabled:opacity-70"
      isDisabled={disabled}
      onPress={onPress}
    >
      <span className={`grid size-36 place-items-center ${onPicture}`}>
        <Icon name={icon} size={22} />
      </span>
    </Button>
  </WithTooltip>
);

/**
 * Without onRetry the message stands alone. ViewerPage passes it when a load failed, and leaves it
 * out when the bytes arrived but could not be shown.
 */
export function ImageLoadErrorView({ onRetry }: { onRetry?: () => void }) {
  const t = useTexts();
  return (
    <div className="absolute inset-0 flex flex-col items-center justify-center gap-12 text-white">
      <Icon className="opacity-70" name="broken_image" size={40} />
      <p className="text-body">{t('تصویر باز نشد', 'Couldn’t load the image', 'تعذّر تحميل الصورة')}</p>
      {onRetry && (
        <Button className="min-h-44 rounded-full bg-white/20 px-18 text-label" onPress={onRetry}>
          {t(...words.retry)}
        </Button>
      )}
    </div>
  );
}
