// The form field in which a goal or a deposit says what it is counted in.

import { useAtomValue } from 'jotai';
import type { Unit } from '#core/model/goals/units.ts';
import { assetTypeProvider } from '#core/money/assets.ts';
import { useTexts } from '#core/state/language.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { PickerField } from '#core/ui/fields/picker-field.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { usePlainQuantities } from '../../store/quantities.ts';
import { pickUnit } from '../open.tsx';
import { unitFieldLabel } from '../texts.ts';

export function UnitField({ value, onChanged }: { value: Unit; onChanged: (unit: Unit) => void }) {
  const t = useTexts();
  // Hands the choice on to the form and answers PickerField whether there was one. If pickUnit
  // gives undefined, `onChanged` is not called and the old unit stays.
  const pick = async () => {
    const picked = await pickUnit(value);
    if (picked) onChanged(picked);
    return picked !== undefined;
  };
  return (
    <PickerField
      label={unitFieldLabel(t)}
      leading={
        <span className="-my-4 me-10 flex">
          <UnitIcon unit={value} />
        </span>
      }
      onPick={pick}
      required
      text={usePlainQuantities().nameOf(value)}
    />
  );
}

export function UnitIcon({ unit, size = 24 }: { unit: Unit; size?: number }) {
  // A hook may not be skipped, so a unit that is not 'daraei', or has no id, still asks for a
  // type, with an empty id.
  const type = useAtomValue(assetTypeProvider(unit.vahedType === 'daraei' ? (unit.vahedId ?? '') : ''));
  if (type) return <AssetIcon iconKey={type.icon} kind={type.category} size={size} />;
  // A 'daraei' unit whose type was not found comes this far too and gets the same icon as money.
  const name = unit.vahedType === 'currency' ? 'currency_exchange' : 'payments';
  // Drawn two smaller than an AssetIcon would be: 22 at the default of 24.
  return <Icon className="text-icon-muted" name={name} size={size - 2} />;
}
