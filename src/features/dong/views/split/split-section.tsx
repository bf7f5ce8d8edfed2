// The part of the transaction form by which an expense is shared in a group as soon as it is saved.
import { atom, useAtomValue } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { chooseFromList, SelectField, type SelectOption } from '#core/ui/fields/select-field.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { sharingGroupsProvider } from '../../store/split-transactions.ts';
import { splitGroupText } from '../texts.ts';

export interface SplitSectionProps {
  /** The chosen group; null while none is chosen, undefined when the expense is not shared. */
  value: string | null | undefined;
  onChanged: (groupId: string | null | undefined) => void;
}

/** Nothing for who has nobody to share with. */
export function SplitSection({ value, onChanged }: SplitSectionProps) {
  const t = useTexts();
  const groups = useAtomValue(sharingGroupsProvider);
  if (groups.length === 0) return null;
  const options = groups.map(({ id, title }): SelectOption<string> => ({ value: id, label: title, icon: 'groups' }));
  const share = async () => {
    const [first, ...others] = groups;
    if (others.length === 0) return onChanged(first!.id);
    onChanged(null);
    const chosen = await chooseFromList(atom(options), { label: splitGroupText(t), value: null });
    if (chosen) onChanged(chosen.value);
  };
  return (
    <>
      <SwitchRow
        onChanged={(isShared) => (isShared ? void share() : onChanged(undefined))}
        subtitle={t(
          'هزینه میان اعضای یک گروه تقسیم می‌شود',
          'The expense is split among the members of a group',
          'يُقسَّم المصروف بين أعضاء مجموعة',
        )}
        title={t('تبدیل به هزینه‌ی دنگ', 'Convert to a split expense', 'تحويل إلى مصروف مشترك')}
        value={value !== undefined}
      />
      {value !== undefined && (
        <SelectField label={splitGroupText(t)} onChanged={onChanged} options={options} required value={value} />
      )}
    </>
  );
}
