// The part of the transaction form by which an expense is shared in a group as soon as it is saved.
import { useAtomValue } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { SelectField } from '#core/ui/fields/select-field.tsx';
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
  return (
    <>
      <SwitchRow
        onChanged={(isShared) => onChanged(isShared ? (groups.length === 1 ? groups[0]!.id : null) : undefined)}
        subtitle={t(
          'هزینه میان اعضای یک گروه تقسیم می‌شود',
          'The expense is split among the members of a group',
          'يُقسَّم المصروف بين أعضاء مجموعة',
        )}
        title={t('تبدیل به هزینه‌ی دنگ', 'Convert to a split expense', 'تحويل إلى مصروف مشترك')}
        value={value !== undefined}
      />
      {value !== undefined && (
        <SelectField
          label={splitGroupText(t)}
          onChanged={onChanged}
          options={groups.map(({ id, title }) => ({ value: id, label: title, icon: 'groups' }))}
          required
          value={value}
        />
      )}
    </>
  );
}
