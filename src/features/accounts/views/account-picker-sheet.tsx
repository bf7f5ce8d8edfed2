// The sheet in which a person picks an account.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { normalizeForSearch } from '#core/model/search-text.ts';
import { Amount } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { RecordPickerSheet } from '#core/ui/fields/record-picker-sheet.tsx';
import { detectBank } from '../logic/banks.ts';
import { cardTail } from '../logic/card-number.ts';
import { useSortedAccounts } from '../store/home-card.ts';
import { showAccountActions } from './account-actions.tsx';
import { BankLogo } from './bank-logo.tsx';
import { useHeldText } from './held-text.ts';
import { openAccountForm } from './open-account-form.tsx';

/**
 * The choice is not reported through these props; the sheet only receives what to show and what to
 * mark.
 */
export interface AccountPickerSheetProps {
  title: string;
  selectedId?: string | null;
  /** The account that is not offered. */
  except?: string | null | undefined;
}

/**
 * Supplies the general RecordPickerSheet with the accounts, a search, a look for each row and,
 * depending on permissions, the ways to add and manage. A missing right passes undefined for that
 * part.
 */
export function AccountPickerSheet({ title, selectedId, except }: AccountPickerSheetProps) {
  const t = useTexts();
  const language = useLanguage();
  const permissions = useAtomValue(permissionSetProvider);
  // Filtered before anything else uses the list, so the excluded account cannot come back through
  // the search, which runs over this same array. With except null or undefined no id matches and
  // the whole list stays.
  const accounts = useSortedAccounts().filter(({ id }) => id !== except);
  // Either right is enough to offer the ⋮ menu, so its hint names both editing and deleting even
  // when the person has only one of them.
  const mayManage = permissions.allows('hesab_banki_update') || permissions.allows('hesab_banki_delete');
  const hint = t(
    'برای ویرایش یا حذف، روی ⋮ بزن',
    'Tap ⋮ on an account to edit or delete it',
    'اضغط على ⋮ لتعديل الحساب أو حذفه',
  );
  // The search normalizes both the name and the typed text, since comparing a normalized form with
  // a raw one would miss matches. A text that normalizes to nothing is contained in every name and
  // so keeps the full list. The detail is an element rather than a string because its balance
  // comes from a hook.
  return (
    <RecordPickerSheet
      add={
        permissions.allows('hesab_banki_create')
          ? { label: t('حساب جدید', 'New account', 'حساب جديد'), open: openAccountForm }
          : undefined
      }
      emptyText={t('حسابی نیست', 'No accounts', 'لا توجد حسابات')}
      find={(text) => accounts.filter(({ name }) => normalizeForSearch(name).includes(normalizeForSearch(text)))}
      look={({ id, name, bank, shomareCard }) => ({
        title: name,
        detail: <Details accountId={id} tail={cardTail(shomareCard, language)} />,
        leading: <BankLogo bank={detectBank(bank)} size={28} />,
      })}
      more={mayManage ? { hint, open: showAccountActions } : undefined}
      records={accounts}
      selectedId={selectedId}
      title={title}
    />
  );
}

/** What the account holds helps to choose the one that can pay. */
function Details({ accountId, tail }: { accountId: string; tail: string | null | undefined }) {
  // The hook lives in a component of its own because look is a plain function called per record,
  // where the number of calls would change with the search.
  const held = useHeldText(accountId);
  return (
    <span className="flex flex-wrap gap-x-10 text-caption text-text-muted">
      <Amount className="font-semibold text-text-secondary" text={held} />
      {tail && <bdi dir="ltr">{tail}</bdi>}
    </span>
  );
}
