/*
 * Lets the role form set the type of a role by a row of segments. It holds no state of its own: a
 * choice goes out through change, and the selected segment follows record.roleType.
 */
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { Role } from '#core/model/records/role.ts';
import { useTexts } from '#core/state/language.ts';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { Labelled, type OwnFieldProps } from '../../../common/index.ts';
import { roleTypeText } from './texts.ts';

/** Only who may do everything makes others so. */
export function RoleTypeField({ record: { roleType }, change }: OwnFieldProps<Role>) {
  const t = useTexts();
  const { isRoot } = useAtomValue(permissionSetProvider);
  // A role that is root already keeps that segment for everybody, as otherwise its present type
  // would have no segment to be selected. An admin role seen without isRoot offers just admin and
  // user.
  const types = isRoot || roleType === 'root' ? ['root', 'admin', 'user'] : ['admin', 'user'];
  const label = t('نوع نقش', 'Role type', 'نوع الدور');
  return (
    <Labelled label={label}>
      <SegmentedFilter
        label={label}
        onChanged={(chosen) => change({ roleType: chosen })}
        segments={types.map((key) => ({ key, label: roleTypeText(key, t) }))}
        selectedKey={roleType}
      />
    </Labelled>
  );
}
