// What is in the wallet: large on its own page, small wherever a way leads there.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { coinName, coinsOf } from '#core/model/coins.ts';
import { formatNumber } from '#core/model/format.ts';
import { hideBalanceProvider } from '#core/money/index.ts';
import { goToRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { HeroCard } from '#core/ui/cards/accent-surfaces.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { AnimatedNumber } from '#core/ui/motion/animated-number.tsx';
import { balanceProvider, useCoins } from '../store/wallet.ts';

/** The colour of coins, as #rrggbb. */
const seedColor = '#067A4F';

/**
 * Shared by the whole card below, so the route to the wallet stands in one place.
 */
const openWallet = () => goToRoute('/app/kifpool');

/**
 * Both cards draw the coin through this, so a change here shows in the large and the small card
 * alike. The size is that of the icon alone; the padding comes on top.
 */
const Coin = ({ size }: { size: number }) => (
  <span className="grid shrink-0 place-items-center rounded-full bg-gold p-8 text-white shadow-[0_0_16px_#F0B42973]">
    <Icon name="toll" size={size} />
  </span>
);

/**
 * Takes rials and turns them into coins only at the moment of drawing, so callers must not convert
 * beforehand. The caller's class shapes the number alone; the coin's name beside it keeps its own
 * small size in both cards.
 */
function Balance({ rials, className }: { rials: number | undefined; className: string }) {
  const t = useTexts();
  // Read before the early return below, because React needs the same hooks in the same order on
  // each render. The switch reaches the number only: the coin's name stays readable while the
  // balance is hidden.
  const isHidden = useAtomValue(hideBalanceProvider);
  // Compares with undefined rather than testing for a falsy value: a balance of 0 is a real answer
  // and gets drawn as a number, while undefined means no balance has arrived and draws the bar.
  if (rials === undefined) return <SkeletonBar height={24} width={104} />;
  return (
    <span className="flex flex-wrap items-baseline gap-x-6">
      <AnimatedNumber className={className} hidden={isHidden} value={coinsOf(rials)} />
      <span className="text-body font-bold opacity-85">{t(...coinName)}</span>
    </span>
  );
}

/**
 * The balance is required while the two invitation figures may be undefined, so whoever draws this
 * card must already hold a loaded balance.
 */
interface BalanceCardProps {
  rials: number;
  /** In rials, from invitations; undefined while nobody knows, as with the confirmed ones. */
  earned: number | undefined;
  /**
   * A number of invitations, not money: it is formatted as a plain number, while the earned rials
   * go through the coin formatter.
   */
  confirmed: number | undefined;
}

/**
 * Takes the place of a figure that is undefined. A known 0 is not unknown and is still written as
 * a number.
 */
const unknown = '–';

/**
 * The sentence about what a coin is worth appears only when balance and earnings together exceed
 * 0. With rials 0 and earned 5000 the sum is 5000 and it shows; with rials 0 and earned undefined,
 * the unknown counts as 0 and it stays away.
 */
export function BalanceCard({ rials, earned, confirmed }: BalanceCardProps) {
  const t = useTexts();
  const language = useLanguage();
  const coins = useCoins();
  return (
    <HeroCard padding="p-20" seedColor={seedColor}>
      <div className="capped-growth flex items-center gap-8">
        <span className="grow text-body font-semibold opacity-85">
          {t('موجودی کیف پول', 'Wallet balance', 'رصيد المحفظة')}
        </span>
        <Coin size={20} />
      </div>
      <Balance className="text-display font-black" rials={rials} />
      {rials + (earned ?? 0) > 0 && (
        <p className="text-caption opacity-80">
          {t(
            'هر وارنوکوین برابر یک تومان. فعلاً جایی خرج نمی‌شود.',
            '1 VarnuCoin equals 1 Toman. For now there is nothing to spend it on.',
            'كل وارنوكوين يساوي تومانًا واحدًا. ولا يمكن إنفاقه على شيء حاليًا.',
          )}
        </p>
      )}
      <dl className="mt-16 grid grid-cols-2 gap-y-12 divide-x divide-white/18 border-t border-white/18 pt-12 @max-[16rem]:grid-cols-1 @max-[16rem]:divide-x-0">
        <Figure icon="verified" label={t('دعوت تأییدشده', 'Confirmed invites', 'دعوات مؤكدة')}>
          {confirmed === undefined ? unknown : formatNumber(confirmed, { language })}
        </Figure>
        <Figure icon="trending_up" label={t('کسب‌شده از دعوت', 'Earned from invites', 'المكتسب من الدعوات')}>
          {earned === undefined ? unknown : coins(earned)}
        </Figure>
      </dl>
    </HeroCard>
  );
}

/**
 * The label comes first in the markup, as a description list wants it, and the reversed column
 * puts the value above it on screen. Being a const below its user is fine, since BalanceCard reads
 * it only when rendering, after the module has finished loading.
 */
const Figure = ({ icon, label, children }: { icon: IconName; label: string; children: ReactNode }) => (
  <div className="flex flex-col-reverse items-center gap-2 px-8 text-center">
    <dt className="text-caption opacity-80">{label}</dt>
    <dd className="flex items-center gap-4 text-body font-bold">
      <Icon className="opacity-80" name={icon} size={16} />
      {children}
    </dd>
  </div>
);

interface WalletCardProps {
  /** Where the coins came from. */
  note?: string | undefined;
  /** With the way to invite friends. */
  hasShortcuts?: boolean;
}

/** Leads to the wallet. */
export function WalletCard({ note, hasShortcuts = false }: WalletCardProps) {
  const t = useTexts();
  // Value and error are weighed together. Neither yet: Balance gets undefined and draws its bar.
  // An error without a value: the balance row is left out, so no bar waits forever. A value, with
  // or without an error: the number is shown.
  const { value, error } = useAtomValue(balanceProvider);
  // An empty note counts as no note, which the referral screen relies on when nothing has been
  // earned. The press on the card leads to the wallet, while the button under it has a route of
  // its own.
  return (
    <HeroCard onPress={openWallet} seedColor={seedColor}>
      <div className="capped-growth flex items-center gap-12">
        <Coin size={20} />
        <div className="whole-words">
          <p className="text-caption opacity-85">{t('کیف پول من', 'My wallet', 'محفظتي')}</p>
          {(value !== undefined || !error) && <Balance className="text-title font-black" rials={value} />}
          {note && <p className="text-caption opacity-85">{note}</p>}
        </div>
        <Icon className="opacity-70" name="chevron_right" size={22} />
      </div>
      {hasShortcuts && (
        <div className="mt-16">
          <AppButton
            fullWidth
            icon="card_giftcard"
            label={t('دعوت', 'Invites', 'الدعوات')}
            onPress={() => goToRoute('/app/moaref')}
            size="sm"
            variant="light"
          />
        </div>
      )}
    </HeroCard>
  );
}
