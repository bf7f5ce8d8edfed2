// A short question with two answers, between other cards.
import type { ReactNode } from 'react';
import { AppButton } from './app-button.tsx';
import { AppCard } from './app-card.tsx';
import { ButtonPair } from './button-pair.tsx';
import { Icon, type IconName } from './icon.tsx';

export interface PromptCardProps {
  icon: IconName;
  title: string;
  message: string;
  /**
   * Placed between the message and the buttons; without it no gap is left there.
   */
  extra?: ReactNode;
  primaryLabel: string;
  onPrimary?: () => void;
  /**
   * Goes to the first button alone, so the second answer can still be pressed in the meantime.
   */
  primaryBusy?: boolean;
  secondaryLabel: string;
  onSecondary: () => void;
  id?: string;
}

/**
 * Keeps no state: an answer just calls its handler, and the card stays until the parent stops
 * rendering it. The parent also has to set and clear primaryBusy around its own work.
 */
export const PromptCard = ({
  icon,
  title,
  message,
  extra,
  primaryLabel,
  onPrimary,
  primaryBusy,
  secondaryLabel,
  onSecondary,
  id,
}: PromptCardProps) => (
  <AppCard id={id} raised={false} padding="flex flex-col gap-10 px-14 pt-14 pb-12">
    <div className="flex items-center gap-10">
      <span className="grid size-34 shrink-0 place-items-center rounded-12 bg-primary/10 text-primary">
        <Icon name={icon} size={18} />
      </span>
      <div className="flex min-w-0 grow flex-col gap-2">
        <h2 className="text-title-small font-extrabold">{title}</h2>
        <p className="text-caption text-text-muted">{message}</p>
      </div>
    </div>
    {extra}
    <ButtonPair
      first={<AppButton label={primaryLabel} size="sm" fullWidth loading={primaryBusy} onPress={onPrimary} />}
      second={<AppButton label={secondaryLabel} size="sm" variant="light" fullWidth onPress={onSecondary} />}
    />
  </AppCard>
);
