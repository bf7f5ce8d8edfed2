// Every number from which a bank writes, by account.

import { useAtomValue } from 'jotai';
import { useId } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { useTexts } from '#core/state/language.ts';
import { ActsOn } from '#core/ui/buttons/acts-on.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { guideToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { BankLogo, bankAccountsByIdProvider, bankLabel, detectBank } from '#features/accounts/index.ts';
import { accountsAtBanksProvider, areAccountsKnownProvider } from '../../store/accounts.ts';
import { smsSendersProvider } from '../../store/senders.ts';
import { AccountSenders } from './account-senders.tsx';
import { openSenderSheet } from './open.tsx';
import { SenderRow } from './sender-row.tsx';

/**
 * Groups the senders by bank account and puts those whose account cannot be found into a card of
 * their own. Senders and accounts come from separate shared sources, so the page waits for both
 * before it decides between the empty state and the list. New senders are added through the page
 * action or the empty state, both opening the same sheet, and both offered only with the right to
 * create.
 */
export function SendersScreen() {
  const t = useTexts();
  const senders = useAtomValue(smsSendersProvider);
  // An undefined list means not read yet, whereas an empty one is a real answer. Without this
  // distinction the empty state would appear before the data is there.
  const isRead = useAtomValue(areAccountsKnownProvider) && senders !== undefined;
  const accounts = useAtomValue(accountsAtBanksProvider);
  // The lookup for orphans uses this map and not the accounts listed on the page, so a sender is
  // called accountless only if its account is in neither place it could be looked up by id.
  const everyAccount = useAtomValue(bankAccountsByIdProvider);
  const mayAdd = useAtomValue(permissionSetProvider).allows('sms_sender_create');
  const newSender = t('سرشماره‌ی جدید', 'New sender', 'مرسل جديد');
  // The hook is called in any case, with undefined when adding is not allowed, since hooks must
  // not be called conditionally.
  usePageAction(
    mayAdd ? { primary: { icon: 'add', label: newSender, onPress: () => void openSenderSheet() } } : undefined,
  );
  // Falls back to an empty list while the senders are undefined. One orphan is enough to show the
  // list: 0 accounts and 1 orphan add up to 1, so the empty state is skipped.
  const withoutAccount = senders?.filter(({ hesabBankiId }) => !everyAccount.has(hesabBankiId)) ?? [];
  return (
    <AppPinnedHeaderPage
      actions={[guideToolbarAction(t, 'bank-sms')]}
      title={t('سرشماره‌های پیامک', 'SMS senders', 'مرسلو الرسائل')}
    >
      {!isRead || accounts.length + withoutAccount.length === 0 ? (
        <FirstFetch loading={!isRead}>
          <EmptyStateView
            actionLabel={mayAdd ? newSender : undefined}
            icon="sms"
            message={t(
              'سرشماره‌ی بانک را برای خواندن خودکار تراکنش بیفزایید.',
              'Add the bank’s sender number to read transactions automatically.',
              'أضف رقم مرسل البنك لقراءة المعاملات تلقائيًا.',
            )}
            onAction={() => void openSenderSheet()}
            title={t('سرشماره‌ای ثبت نشده', 'No senders added', 'لم يُضف أي مرسل')}
          />
        </FirstFetch>
      ) : (
        <div className="flex flex-col gap-14">
          {accounts.map((account) => (
            <AccountGroup account={account} key={account.id} />
          ))}
          {withoutAccount.length > 0 && (
            <TitledCard icon="sms" title={t('بدون حساب', 'No account', 'بلا حساب')}>
              {withoutAccount.map((sender) => (
                <SenderRow key={sender.id} sender={sender} />
              ))}
            </TitledCard>
          )}
        </div>
      )}
    </AppPinnedHeaderPage>
  );
}

/**
 * The heading is the account's name, or the bank's label if the name is empty. The label moves
 * below the heading only when there is a name, so it is not shown twice. The heading's id is
 * handed to ActsOn for the content underneath.
 */
function AccountGroup({ account: { id, name, bank } }: { account: HesabBanki }) {
  const t = useTexts();
  const type = detectBank(bank);
  const nameId = useId();
  return (
    <AppCard raised={false}>
      <section className="flex flex-col gap-12">
        <header className="flex items-center gap-12">
          <BankLogo bank={type} size={24} />
          <div className="whole-words">
            <h2 className="text-title-medium" id={nameId}>
              {name || bankLabel(t, type)}
            </h2>
            {name && <p className="text-caption text-text-muted">{bankLabel(t, type)}</p>}
          </div>
        </header>
        <ActsOn value={nameId}>
          <AccountSenders accountId={id} isOneOfMany />
        </ActsOn>
      </section>
    </AppCard>
  );
}
