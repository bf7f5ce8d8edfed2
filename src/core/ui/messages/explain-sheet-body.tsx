// Why a figure is what it is: the main sentence, the numbers behind it, and what one can do.
import type { ReactNode } from 'react';
import type { ExplainRow } from '#core/model/explanation.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { FactList } from '../cards/fact-list.tsx';
import { Icon, type IconName } from '../icons/icon.tsx';

export interface ExplainSheetBodyProps {
  headline: string;
  /**
   * Colours the line at the start edge of the headline; the icon is not given it.
   */
  accentColor: string;
  icon?: IconName;
  rows?: readonly ExplainRow[];
  extra?: ReactNode;
  primaryLabel?: string;
  primaryIcon?: IconName;
  onPrimary?: () => void;
  secondaryLabel?: string;
  onSecondary?: () => void;
}

/**
 * A button needs both its handler and its label. `showExplanation` relies on this: it passes the
 * second label in every case, and the button stays out when there is no handler. Its `primaryIcon`
 * may be undefined too, which brings in the default flag.
 */
export function ExplainSheetBody({
  headline,
  accentColor,
  icon,
  rows = [],
  extra,
  primaryLabel,
  primaryIcon = 'flag_circle',
  onPrimary,
  secondaryLabel,
  onSecondary,
}: ExplainSheetBodyProps) {
  // Without rows the muted box is left out, not drawn empty. Each value stands in `bdi`, so that a
  // number or Latin text keeps its own direction within a right-to-left line.
  return (
    <div className="flex flex-col gap-16">
      <div className="flex gap-8 border-s-3 ps-12" style={{ borderColor: accentColor }}>
        {icon && <Icon name={icon} size={22} className="mt-2" />}
        <p className="text-title-medium leading-[1.6] font-bold">{headline}</p>
      </div>
      {rows.length > 0 && (
        <div className="rounded-12 bg-surface-muted px-12 py-10">
          <FactList rows={rows.map(({ label, value }) => [label, <bdi key={label}>{value}</bdi>])} />
        </div>
      )}
      {extra}
      {onPrimary && primaryLabel && <AppButton label={primaryLabel} icon={primaryIcon} fullWidth onPress={onPrimary} />}
      {onSecondary && secondaryLabel && (
        <AppButton label={secondaryLabel} variant="outline" icon="auto_awesome" fullWidth onPress={onSecondary} />
      )}
    </div>
  );
}
