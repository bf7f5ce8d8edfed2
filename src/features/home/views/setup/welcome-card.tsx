// Greets whoever has recorded nothing yet and leads to the first transaction.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { HeroCard } from '#core/ui/cards/accent-surfaces.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { openTransactionForm } from '#features/transactions/index.ts';

/**
 * The card does not check whether anything has been recorded; whoever renders it decides that. Its
 * hooks, including the `useColors` inside the markup, run on every render and must stay outside
 * conditions.
 */
export function WelcomeCard() {
  const t = useTexts();
  // Read through the atom, so the card renders again when the permissions change. Without
  // `transaction_create` the greeting stays and only the button is left out, so nobody is led to a
  // form for something they may not do.
  const mayCreate = useAtomValue(permissionSetProvider).allows('transaction_create');
  return (
    <HeroCard seedColor={useColors().primary}>
      <div className="flex flex-col items-start gap-8">
        <Icon name="auto_awesome" size={26} />
        <h2 className="pt-4 text-title font-black">{t('به وارنو خوش آمدی', 'Welcome to Varnu', 'أهلًا بك في وارنو')}</h2>
        <p className="text-body opacity-86">
          {t(
            'داشبوردت هنوز خالی است. با یکی‌دو قدم کوتاه، تصویر زنده‌ای از پولت بساز.',
            'Your dashboard is empty. In a couple of quick steps, build a live picture of your money.',
            'لوحتك ما زالت فارغة. بخطوات سريعة ابنِ صورة حيّة لأموالك.',
          )}
        </p>
        {mayCreate && (
          <span className="pt-8">
            <AppButton
              icon="add"
              label={t('تراکنش جدید', 'New transaction', 'معاملة جديدة')}
              onPress={() => void openTransactionForm()}
              size="sm"
            />
          </span>
        )}
      </div>
    </HeroCard>
  );
}
