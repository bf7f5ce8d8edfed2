// A warning of what goes with a deletion, and the tick without which it does not happen.
import { Checkbox } from 'react-aria-components/Checkbox';
import { Icon } from '../icons/icon.tsx';
import { tick } from '../theme/motion.ts';

export interface AcceptLossProps {
  warning: string;
  /** What the person says by ticking it. */
  acceptance: string;
  isAccepted: boolean;
  onChanged: (isAccepted: boolean) => void;
}

export const AcceptLoss = ({ warning, acceptance, isAccepted, onChanged }: AcceptLossProps) => (
  <>
    <p className="flex items-center gap-10 rounded-16 border border-danger/30 bg-danger-soft p-12 text-caption text-danger">
      <Icon name="warning_amber" size={20} />
      {warning}
    </p>
    <Checkbox
      className="flex min-h-44 items-center gap-10 text-body"
      isSelected={isAccepted}
      onChange={(accepted) => {
        tick();
        onChanged(accepted);
      }}
    >
      <span
        className={`grid size-24 shrink-0 place-items-center rounded-8 border-[1.5px] text-white transition-colors duration-150 ${isAccepted ? 'border-danger bg-danger' : 'border-outline'}`}
      >
        {isAccepted && <Icon name="check" size={16} />}
      </span>
      {acceptance}
    </Checkbox>
  </>
);
