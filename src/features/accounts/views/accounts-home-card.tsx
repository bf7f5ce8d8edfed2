// The accounts on the home page: a strip of cards, or a single one.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { permissionSetProvider } from '#core/auth/index.ts';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { type HomeCardProps, Slot } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { TourTarget, tellTour } from '#core/ui/pages/tour-target.tsx';
import { accountsWithIds, chosenAccountIds } from '../logic/account-order.ts';
import { accountsLoadingProvider, useSortedAccounts } from '../store/home-card.ts';
import { AccountCard } from './account-card.tsx';
import { openAccountForm } from './open-account-form.tsx';

/**
 * Shared by the empty card and the tile at the end of the strip, so the tour hears of the step
 * from both. It is told before the form opens.
 */
function startNewAccount() {
  tellTour('hesab.cta.create');
  void openAccountForm();
}

/** Its settings may name accounts; without a choice all are shown. */
export function AccountsHomeCard({ card }: HomeCardProps) {
  const t = useTexts();
  const accounts = useSortedAccounts();
  const loading = useAtomValue(accountsLoadingProvider);
  // Until the first fetch is done, an empty list does not prove that there are no accounts. The
  // wording for an empty card depends on this: before that it avoids speaking of a first account
  // or of none existing.
  const areAllHere = useAtomValue(firstFetchProvider) === 'done';
  const mayCreate = useAtomValue(permissionSetProvider).allows('hesab_banki_create');
  // May be empty although accounts exist. The two sizes treat that differently: the small card
  // says that nothing is selected, the strip falls back to all accounts.
  const chosen = accountsWithIds(accounts, chosenAccountIds(card.config));
  // Any size other than small is laid out as medium.
  const size = card.size === 'small' ? 'small' : 'medium';

  // Comes before the checks for emptiness, since a list that is still loading would otherwise pass
  // for having no accounts. The hooks all stand above these early returns, so they run on every
  // render. The placeholder shows one bar for the small size and two for medium.
  if (loading) {
    return (
      <div
        aria-label={t('در حال بارگذاری', 'Loading', 'جارٍ التحميل')}
        className="flex gap-12 overflow-clip"
        role="status"
      >
        <SkeletonBar height={138} radius={20} width={size === 'small' ? undefined : 224} />
        {size === 'medium' && <SkeletonBar height={138} radius={20} width={224} />}
      </div>
    );
  }
  // Applies to both sizes. Past this point an empty list means that the person may not create
  // accounts, so the later empty cards have no press action.
  if (accounts.length === 0 && mayCreate) {
    return (
      <TourTarget stepKey="hesab.fab">
        <EmptyCard
          icon="add_card"
          onPress={startNewAccount}
          size={size}
          text={
            areAllHere
              ? t('افزودن اولین حساب', 'Add your first account', 'أضف حسابك الأول')
              : t('حساب جدید', 'New account', 'حساب جديد')
          }
        />
      </TourTarget>
    );
  }
  // Only the first chosen account fits: with three chosen, the other two are not shown.
  if (size === 'small') {
    return chosen[0] ? (
      <AccountCard account={chosen[0]} />
    ) : (
      <EmptyCard
        icon="account_balance"
        size={size}
        text={t('حسابی انتخاب نشده', 'No account selected', 'لم يتم اختيار حساب')}
      />
    );
  }
  // Reached only at medium size and without the right to create, so all it can do is explain why
  // nothing is there.
  if (accounts.length === 0) {
    return (
      <EmptyCard
        icon="account_balance"
        size={size}
        text={
          areAllHere
            ? t('حساب بانکی‌ای وجود ندارد', 'No bank accounts', 'لا توجد حسابات بنكية')
            : t(
                'حساب‌هایت هنوز به این گوشی نرسیده‌اند',
                'Your accounts are not on this phone yet',
                'لم تصل حساباتك إلى هذا الهاتف بعد',
              )
        }
      />
    );
  }
  // With two of five accounts chosen the strip shows two; with none chosen it shows all five. The
  // slot below lets others add to the medium card only.
  return (
    <div className="flex flex-col gap-12">
      <AccountsStrip accounts={chosen.length > 0 ? chosen : accounts} mayCreate={mayCreate} />
      <Slot name="accountsOnHome" />
    </div>
  );
}

/**
 * The key on the list is the id of the first account. When that changes, React mounts a new list,
 * whose scroll position starts at the beginning; changes further along leave the position alone.
 * The tile for a new account comes after the cards and shares its tour step with the empty card,
 * but the early returns above keep the two from being rendered together.
 */
function AccountsStrip({ accounts, mayCreate }: { accounts: readonly HesabBanki[]; mayCreate: boolean }) {
  const t = useTexts();
  return (
    // The shadows of the cards need room inside what scrolls. The account that was used last comes first, and must not do
    // so out of sight: the strip then begins anew.
    <ul
      className="no-scrollbar -mx-16 -mb-24 flex snap-x scroll-px-16 gap-12 overflow-x-auto px-16 pb-24"
      key={accounts[0]?.id}
    >
      {accounts.map((account) => (
        <li className="w-224 max-w-[78vw] shrink-0 snap-start" key={account.id}>
          <AccountCard account={account} />
        </li>
      ))}
      {mayCreate && (
        <li className="flex w-110 shrink-0 snap-start">
          <TourTarget stepKey="hesab.fab">
            <Button
              className="flex w-full flex-col items-center justify-center gap-4 rounded-20 border border-border p-8 text-label font-semibold"
              onPress={startNewAccount}
            >
              <Icon className="text-primary" name="add" size={24} />
              {t('حساب جدید', 'New account', 'حساب جديد')}
            </Button>
          </TourTarget>
        </li>
      )}
    </ul>
  );
}

interface EmptyCardProps {
  size: 'small' | 'medium';
  icon: IconName;
  text: string;
  /**
   * Its presence also decides the look: with it the icon takes the primary colour, without it the
   * whole text is muted.
   */
  onPress?: () => void;
}

function EmptyCard({ size, icon, text, onPress }: EmptyCardProps) {
  // Small stacks icon and text in the centre with a minimum height; medium sets them side by side.
  const layout = size === 'small' ? 'min-h-106 flex-col justify-center gap-8 text-center' : 'gap-10';
  return (
    <AppCard onPress={onPress}>
      <div className={`flex items-center text-body font-semibold ${layout} ${onPress ? '' : 'text-text-muted'}`}>
        <Icon className={onPress ? 'text-primary' : ''} name={icon} size={24} />
        {text}
      </div>
    </AppCard>
  );
}
