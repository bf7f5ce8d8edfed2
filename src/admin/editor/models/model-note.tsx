/*
 * Draws one caption line with an icon beside its text, coloured by a tone from a fixed table.
 */
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';

/**
 * The keys are also the type of `tone`, so an entry added here can be used at once.
 */
const tones = { success: 'text-success', warning: 'text-warning', danger: 'text-danger' } as const;

interface ModelNoteProps {
  icon: IconName;
  tone: keyof typeof tones;
  children: string;
}

/** A line between the settings of language models. */
export const ModelNote = ({ icon, tone, children }: ModelNoteProps) => (
  <p className={`flex items-start gap-8 text-caption ${tones[tone]}`}>
    <Icon className="shrink-0" name={icon} size={18} />
    <span className="whole-words">{children}</span>
  </p>
);
