// What every sheet asks that says "it was paid": how much, when, and from which account. Whoever knows one knows them all.
import type { ReactNode } from 'react';
import { atTimeOf } from '#core/model/day-number.ts';
import { now } from '#core/platform/phone.ts';
import { DateField, type DateFieldProps } from '#core/ui/fields/date-field.tsx';
import { SwitchRow, type SwitchRowProps } from '#core/ui/fields/switch-row.tsx';
import { AccountPickerField, type AccountPickerFieldProps } from '#features/accounts/index.ts';
import { CategoryField, type CategoryFieldProps } from '#features/categories/index.ts';

export interface PaidFieldsProps {
  /** The field for the amount, where the record does not tell it. */
  amount?: ReactNode;
  date: DateFieldProps;
  /** Days that are likely, in one tap. */
  likelyDays?: ReactNode;
  /** Whether a transaction is recorded, too, where the person may choose. */
  recording?: SwitchRowProps | false;
  account?: AccountPickerFieldProps | false;
  category?: CategoryFieldProps | false;
}

export const PaidFields = (props: PaidFieldsProps) => {
  const { amount, date, likelyDays, recording, account, category } = props;
  return (
    <>
      {amount}
      <div>
        <DateField {...date} onChanged={(day) => date.onChanged(atTimeOf(new Date(now()), day))} />
        {likelyDays}
      </div>
      {recording && <SwitchRow {...recording} />}
      {account && <AccountPickerField {...account} />}
      {category && <CategoryField {...category} />}
    </>
  );
};
