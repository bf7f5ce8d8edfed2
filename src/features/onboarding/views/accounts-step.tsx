// The first accounts, one after another, each with the messages of its bank if the person likes.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ShadowPanel } from '#core/ui/cards/accent-surfaces.tsx';
import { AccountLine, bankAccountsProvider, openAccountForm } from '#features/accounts/index.ts';
import { LinkedMark, linkedAccountIdsProvider, smsAccessProvider } from '#features/bank-sms/index.ts';
import { AccountMessages } from './account-messages.tsx';
import { StepPage, type StepProps } from './step-page.tsx';

/**
 * Takes the person through adding accounts, with one of three pages shown by state: the messages
 * page while an account is set, the list of added accounts once one was added, and the invitation
 * before that. The add function opens the account form and passes an account that is not cash on
 * to its messages page. Leaving that page, done or declined, clears the account and so falls back
 * to the list. The step itself ends through the secondary button of the invitation or of the list,
 * the two places that get onNext.
 */
export function AccountsStep({ onNext }: StepProps) {
  const t = useTexts();
  const { canRead } = useAtomValue(smsAccessProvider);
  // Goes to true once and is not set back, so the invitation does not return after the first
  // account while this step stays mounted.
  const [hasAdded, setAdded] = useState(false);
  // Turned off by a decline. It counts only while messages cannot be read: with canRead true, the
  // next bank account still goes to its messages page.
  const [wantsMessages, setWantsMessages] = useState(true);
  /** The one whose messages are spoken of. */
  const [account, setAccount] = useState<HesabBanki>();
  // Shared by the invitation and the list. A form closed without an account changes nothing, and
  // the person stays on the page they were on.
  const add = async () => {
    const added = await openAccountForm();
    if (!added) return;
    setAdded(true);
    // After a decline with canRead false, a second bank account leads straight to the list. A cash
    // account goes there in either case.
    if (added.noe !== 'cash' && (canRead || wantsMessages)) setAccount(added);
  };
  // Must come before the check of hasAdded, which is already true by now and would hide the
  // messages page behind the list.
  if (account) {
    return (
      <AccountMessages
        account={account}
        key={account.id}
        onDeclined={() => {
          setWantsMessages(false);
          setAccount(undefined);
        }}
        onDone={() => setAccount(undefined)}
      />
    );
  }
  // The list gets setAccount itself, past the test of wantsMessages, so a person who declined can
  // still open the messages of one account by its button.
  if (hasAdded) return <AddedAccounts onAdd={add} onMessages={setAccount} onNext={onNext} />;
  return (
    <StepPage
      body={
        canRead
          ? t(
              'بانکت رو بزن تا خرج‌های سه ماهت بیاد.',
              'Pick your bank to bring in three months.',
              'اختر بنكك لجلب آخر ثلاثة أشهر.',
            )
          : t(
              'موجودی و خرج‌هات یه‌جا جمع می‌شن.',
              'Balance and spending, all in one place.',
              'رصيدك ومصاريفك في مكان واحد.',
            )
      }
      icon="account_balance"
      scene={{ name: 'bankFees' }}
      primary={{ label: t('اضافه‌ش کن', 'Add it', 'أضِفه'), icon: 'add', onPress: add }}
      secondary={{ label: t(...words.later), onPress: onNext }}
      title={t('حسابِ بانکیت رو اضافه کن', 'Add your bank account', 'أضف حسابك البنكي')}
    >
      <p className="text-center text-body opacity-86">
        {t(
          'چند تا حساب داری؟ همه‌شون رو می‌تونی یکی‌یکی اضافه کنی.',
          'Got more than one? You can add them all, one by one.',
          'لديك أكثر من حساب؟ يمكنك إضافتها كلها واحدًا تلو الآخر.',
        )}
      </p>
    </StepPage>
  );
}

interface AddedAccountsProps {
  onAdd: () => void;
  onMessages: (account: HesabBanki) => void;
  onNext: () => void;
}

function AddedAccounts({ onAdd, onMessages, onNext }: AddedAccountsProps) {
  const t = useTexts();
  const { canRead, isSupported } = useAtomValue(smsAccessProvider);
  // May be undefined, hence the optional call below; the row then offers the button instead of the
  // mark.
  const linked = useAtomValue(linkedAccountIdsProvider);
  // Read from the shared provider and not handed down by the step, so the rows and the count in
  // the title follow its present content, less the cash accounts.
  const accounts = useAtomValue(bankAccountsProvider).filter(({ noe }) => noe !== 'cash');
  const count = accounts.length;
  return (
    <StepPage
      body={t(
        'حساب دیگه‌ای هم داری؟ اضافه‌ش کن تا همه‌ی پولت یه‌جا باشه.',
        'Another account? Add it so all your money is in one place.',
        'لديك حساب آخر؟ أضفه لتكون أموالك كلها في مكان واحد.',
      )}
      icon="account_balance"
      scene={{ name: 'bankFees', share: 0.2 }}
      primary={{ label: t('یه حساب دیگه', 'Another account', 'حساب آخر'), icon: 'add', onPress: onAdd }}
      secondary={{ label: t(...words.next), onPress: onNext }}
      title={t(
        `${count} حساب اضافه شد`,
        count === 1 ? '1 account added' : `${count} accounts added`,
        `تمت إضافة ${count} حساب`,
      )}
    >
      <ShadowPanel>
        <ul className="flex flex-col gap-12">
          {accounts.map((account) => (
            <li key={account.id}>
              <AccountLine account={account}>
                {canRead && linked?.has(account.id) ? (
                  <LinkedMark accountId={account.id} />
                ) : (
                  <AppButton
                    icon="sms"
                    label={
                      isSupported
                        ? t('وصل کردن پیامک', 'Connect SMS', 'ربط الرسائل')
                        : t('چسباندن پیامک', 'Paste SMS', 'لصق الرسائل')
                    }
                    onPress={() => onMessages(account)}
                    size="sm"
                    variant="light"
                  />
                )}
              </AccountLine>
            </li>
          ))}
        </ul>
      </ShadowPanel>
    </StepPage>
  );
}
