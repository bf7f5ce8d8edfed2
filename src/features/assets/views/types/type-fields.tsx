// The field of a form that says what was bought or sold: to be chosen, or settled already.
import { useAtomValue } from 'jotai';
import { quantityText } from '#core/model/assets/quantity.ts';
import { assetTypeProvider, assetTypesProvider, holdingProvider } from '#core/money/assets.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { FieldFrame } from '#core/ui/fields/field-frame.tsx';
import { PickerField } from '#core/ui/fields/picker-field.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { TourTarget, tellTour } from '#core/ui/pages/tour-target.tsx';
import { assetsTitle } from '../texts.ts';

export interface TypeFieldProps {
  /**
   * Null as long as nothing has been chosen; otherwise the id under which the type is looked up.
   */
  value: string | null;
  /**
   * Gets the id of the type that was picked, or null when the picker closes because the selected
   * type was deleted in it. A picker that ends without an answer never leads to a call.
   */
  onChanged: (typeId: string | null) => void;
}

export function TypeField({ value, onChanged }: TypeFieldProps) {
  const t = useTexts();
  // A hook has to run on every render, so an unset value is looked up as well, under an empty id,
  // instead of skipping the call.
  const type = useAtomValue(assetTypeProvider(value ?? ''));
  const hasTypes = useAtomValue(assetTypesProvider).length > 0;
  const pick = async () => {
    tellTour('daraei.form.pickerOpened');
    // Loaded on the first press, so that showing a form does not already load the picker.
    const { TypePickerSheet } = await import('./type-picker-sheet.tsx');
    const picked = await showAppSheet<string | null>(() => <TypePickerSheet selectedId={value} />);
    // Only undefined means that nothing was answered, and the held value then stays. Null is an
    // answer and has to reach `onChanged`: a test for any falsy value here would leave the id of a
    // deleted type in the form.
    if (picked === undefined) return false;
    // The tour moves on for a real id alone, not when the field is emptied by null.
    if (picked) tellTour('daraei.form.typeSelected');
    onChanged(picked);
    return true;
  };
  return (
    <TourTarget stepKey="daraei.form.type">
      <PickerField
        hint={
          hasTypes
            ? t('انتخاب نوع دارایی', 'Select asset type', 'اختر نوع الأصل')
            : t('نیازمند اتصال اینترنت', 'Internet connection required', 'يتطلب اتصالًا بالإنترنت')
        }
        label={t('نوع دارایی', 'Asset type', 'نوع الأصل')}
        leading={
          type && (
            <span className="-my-6 me-10 flex">
              <AssetIcon iconKey={type.icon} kind={type.category} size={32} />
            </span>
          )
        }
        onPick={pick}
        required
        text={type?.name}
      />
    </TourTarget>
  );
}

/** Says how much of it there is. */
export function SettledTypeField({ typeId }: { typeId: string }) {
  const t = useTexts();
  const language = useLanguage();
  const holding = useAtomValue(holdingProvider(typeId));
  const known = useAtomValue(assetTypeProvider(typeId));
  // The type from the list of types goes first; the copy that the holding carries stands in when
  // the list has none.
  const type = known ?? holding?.type;
  const label = t('دارایی', 'Asset', 'الأصل');
  // Unit and decimals are taken from the holding itself, so the amount can be worded even when
  // `known` is absent. Without a quantity `held` stays undefined and the line below the name is
  // left out.
  const held = holding?.quantity
    ? quantityText(holding.quantity, { unit: holding.type.unit, decimals: holding.decimals }, language)
    : undefined;
  return (
    <FieldFrame label={label}>
      <div className="capped-growth flex w-full items-center gap-10 px-14 py-10">
        <AssetIcon iconKey={type?.icon ?? ''} kind={type?.category ?? 'digar'} size={32} />
        <span className="whole-words">
          <span className="line-clamp-2 text-body-large font-semibold">{type?.name || assetsTitle(t)}</span>
          {held && (
            <span className="block text-caption text-text-muted">
              {t('الان داری: ', 'You hold: ', 'تملك الآن: ')}
              <bdi>{held}</bdi>
            </span>
          )}
        </span>
        <Icon className="text-(--field-icon)" name="lock_outline" size={16} />
      </div>
    </FieldFrame>
  );
}
