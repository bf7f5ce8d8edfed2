// Which accounts the home card shows, and in which order.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import { Checkbox } from 'react-aria-components/Checkbox';
import type { Doc } from '#core/model/record.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { useTexts } from '#core/state/language.ts';
import { SaveCancelBar } from '#core/ui/buttons/button-pair.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { ReorderableList } from '#core/ui/lists/reorderable-list.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { tick } from '#core/ui/theme/motion.ts';
import {
  accountsWithIds,
  arrangedIds,
  arrangementOf,
  chosenAccountIds,
  reorderAccounts,
  toggleAccount,
} from '../logic/account-order.ts';
import { bankName, detectBank } from '../logic/banks.ts';
import { visibleAccountsProvider } from '../store/lists.ts';

/** Completes with the new settings of the card, or with nothing. */
export async function chooseAccounts({ accountId, ...settings }: Doc): Promise<Doc | undefined> {
  // The old `accountId` is taken out of the settings here but still handed to `chosenAccountIds`,
  // so a card that names a single account opens with its choice known. It does not return in the
  // result: `{ accountId: 'a', x: 1 }` saved as b, a becomes `{ x: 1, accountIds: ['b', 'a'] }`.
  const accountIds = await showAppSheet<readonly string[]>(() => (
    <AccountsOrderSheet chosenIds={chosenAccountIds({ ...settings, accountId })} />
  ));
  // A sheet closed without a value gives undefined, which passes straight through. An empty list
  // is truthy in JavaScript, so the automatic choice still comes back as settings, with
  // `accountIds: []`.
  return accountIds && { ...settings, accountIds };
}

/**
 * Holds the arrangement as a draft until the sheet closes. Cancel closes with no value, Save with
 * `arrangedIds(arrangement)`, and the automatic button with an empty list, whatever was dragged or
 * ticked before.
 */
function AccountsOrderSheet({ chosenIds }: { chosenIds: readonly string[] }) {
  const t = useTexts();
  const close = useCloseSheet();
  const accounts = useAtomValue(visibleAccountsProvider);
  // The draft starts from the accounts and the choice at opening; dragging and ticking then each
  // replace it as a whole.
  const [arrangement, setArrangement] = useFormState(() => arrangementOf(accounts, chosenIds));
  // `order` sets the sequence of the rows and `chosen` which of them are ticked, so an unticked
  // account keeps its row and can still be dragged.
  const { order, chosen } = arrangement;
  return (
    <AppSheetFrame
      footer={<SaveCancelBar onCancel={() => close()} onSave={() => close(arrangedIds(arrangement))} />}
      title={t('حساب‌ها و ترتیب نمایش', 'Accounts & order', 'الحسابات وترتيب العرض')}
    >
      <Button
        className="mb-8 flex w-full items-center gap-12 rounded-16 border border-border bg-surface px-14 py-14 text-start text-body-large font-semibold"
        onPress={() => close([])}
      >
        <Icon className="text-primary" name="auto_awesome" size={20} />
        {t('همه‌ی حساب‌ها (خودکار)', 'All accounts (automatic)', 'كل الحسابات (تلقائي)')}
      </Button>
      <ReorderableList
        items={accountsWithIds(accounts, order)}
        nameOf={({ name }) => name}
        onReordered={(moved) =>
          setArrangement(
            reorderAccounts(
              arrangement,
              moved.map(({ id }) => id),
            ),
          )
        }
      >
        {(account, handle) => (
          <AccountOrderRow
            account={account}
            handle={handle}
            onToggle={() => setArrangement(toggleAccount(arrangement, account.id))}
            selected={chosen.has(account.id)}
          />
        )}
      </ReorderableList>
    </AppSheetFrame>
  );
}

interface AccountOrderRowProps {
  account: HesabBanki;
  handle: ReactNode;
  /**
   * Comes from the sheet's `chosen`; the row keeps no tick of its own.
   */
  selected: boolean;
  onToggle: () => void;
}

/**
 * The drag handle stands beside the checkbox and not inside it, so that taking hold of it is not a
 * press on the tick.
 */
function AccountOrderRow({ account, handle, selected, onToggle }: AccountOrderRowProps) {
  const t = useTexts();
  // May find no bank, in which case the row shows the account's name alone.
  const bank = detectBank(account.bank);
  return (
    <div className="flex items-center rounded-16 border border-border bg-surface shadow-raised">
      {handle}
      <Checkbox
        className="flex min-h-56 min-w-0 grow items-center gap-10 py-8 pe-14"
        isSelected={selected}
        onChange={() => {
          tick();
          // The new value that the checkbox reports is not used: the sheet toggles by account id
          // and sends the result back through `selected`.
          onToggle();
        }}
      >
        <Icon
          className={selected ? 'text-primary' : 'text-icon-muted'}
          name={selected ? 'check_box' : 'check_box_outline_blank'}
          size={22}
        />
        <span className="min-w-0">
          <span className="line-clamp-2 text-body-large font-bold">{account.name}</span>
          {bank && <span className="block text-caption text-text-muted">{bankName(t, bank)}</span>}
        </span>
      </Checkbox>
    </div>
  );
}
