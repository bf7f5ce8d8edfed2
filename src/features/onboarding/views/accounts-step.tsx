// The first accounts, one after another.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { localizedDigits } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { ShadowPanel } from '#core/ui/accent-surfaces.tsx';
import { BankLogo, bankAccountsProvider, detectBank, openAccountForm } from '#features/accounts/index.ts';
import { StepPage, type StepProps } from './step-page.tsx';

export function AccountsStep({ onNext }: StepProps) {
  const t = useTexts();
  const [hasAdded, setAdded] = useState(false);
  const add = async () => {
    if (await openAccountForm()) setAdded(true);
  };
  if (hasAdded) return <AddedAccounts onAdd={add} onNext={onNext} />;
  return (
    <StepPage
      body={t(
        'موجودی و خرج‌هات یه‌جا جمع می‌شن.',
        'Balance and spending, all in one place.',
        'رصيدك ومصاريفك في مكان واحد.',
      )}
      icon="account_balance"
      primary={{ label: t('اضافه‌ش کن', 'Add it', 'أضِفه'), icon: 'add', onPress: add }}
      secondary={{ label: t('بعداً', 'Later', 'لاحقًا'), onPress: onNext }}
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

function AddedAccounts({ onAdd, onNext }: { onAdd: () => void; onNext: () => void }) {
  const t = useTexts();
  const language = useLanguage();
  const accounts = useAtomValue(bankAccountsProvider).filter(({ noe }) => noe !== 'cash');
  const count = accounts.length;
  return (
    <StepPage
      body={t(
        'حساب دیگه‌ای هم داری؟ اضافه‌ش کن تا همه‌ی پولت یه‌جا باشه.',
        'Another account? Add it so all your money is in one place.',
        'لديك حساب آخر؟ أضفه ليكون كل مالك في مكان واحد.',
      )}
      icon="account_balance"
      primary={{ label: t('یه حساب دیگه', 'Another account', 'حساب آخر'), icon: 'add', onPress: onAdd }}
      secondary={{ label: t('بعدی', 'Next', 'التالي'), onPress: onNext }}
      title={localizedDigits(
        t(`${count} حساب اضافه شد`, `${count} account(s) added`, `تمت إضافة ${count} حساب`),
        language,
      )}
    >
      <ShadowPanel>
        <ul className="flex flex-col gap-12">
          {accounts.map(({ id, name, bank }) => (
            <li className="flex items-center gap-12" key={id}>
              <BankLogo bank={detectBank(bank)} size={32} />
              <span className="line-clamp-2 min-w-0 grow text-body font-extrabold">{name}</span>
            </li>
          ))}
        </ul>
      </ShadowPanel>
    </StepPage>
  );
}
