// The accounts on the home page with their heading, from which a person arranges them.
import { useAtom, useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/app-button.tsx';
import { homeCardSettingsProvider } from '../store/home-card.ts';
import { visibleAccountsProvider } from '../store/lists.ts';
import { AccountsHomeCard } from './accounts-home-card.tsx';
import { editAccountsWidget } from './accounts-order-sheet.tsx';

export function AccountsSection() {
  const t = useTexts();
  const permissions = useAtomValue(permissionSetProvider);
  // Serves only the button below: with one account or none there is nothing to put in order.
  const count = useAtomValue(visibleAccountsProvider).length;
  const [settings, setSettings] = useAtom(homeCardSettingsProvider);
  // Stands after the hooks, because React needs the same hooks to run on every render, also when
  // the permission changes. Without the permission the heading disappears along with the card.
  if (!permissions.allows('hesab_banki_menu')) return null;
  const arrange = async () => {
    const next = await editAccountsWidget(settings);
    // Without a result the stored settings stay as they are. What does come back replaces them
    // whole, so it has to carry the untouched settings too.
    if (next) setSettings(next);
  };
  // The card gets the same `settings` value that `arrange` edits, so a new arrangement shows as
  // soon as it is set.
  return (
    <section>
      <div className="flex min-h-40 items-center justify-between gap-8 pb-8">
        <h2 className="text-title">{t('حساب‌ها', 'Accounts', 'الحسابات')}</h2>
        {count > 1 && (
          <div className="-me-12 shrink-0">
            <AppButton
              icon="swap_vert"
              label={t('ترتیب', 'Order', 'الترتيب')}
              onPress={() => void arrange()}
              size="sm"
              variant="ghost"
            />
          </div>
        )}
      </div>
      <AccountsHomeCard settings={settings} />
    </section>
  );
}
