// The round tick before what can be chosen for recording.
import { Checkbox } from 'react-aria-components/Checkbox';
import { SelectionCheckMark } from '#core/ui/lists/selection-bar.tsx';
import { tick } from '#core/ui/theme/motion.ts';

export interface TickBoxProps {
  /**
   * Owned by the parent: the mark changes only when a new value comes back after onChanged.
   */
  isTicked: boolean;
  label: string;
  onChanged: (isTicked: boolean) => void;
}

/**
 * The negative margin takes 10 off each side of the 44 wide touch area, so it fills only 24 in the
 * layout.
 */
export const TickBox = ({ isTicked, label, onChanged }: TickBoxProps) => (
  <Checkbox
    aria-label={label}
    className="-m-10 grid size-44 shrink-0 cursor-pointer place-items-center"
    isSelected={isTicked}
    onChange={(next) => {
      tick();
      onChanged(next);
    }}
  >
    <SelectionCheckMark selected={isTicked} />
  </Checkbox>
);
