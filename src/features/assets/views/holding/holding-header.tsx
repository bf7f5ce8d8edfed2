// The head of an asset's page, in the colour of its kind, with what can be done with it.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { Holding } from '#core/model/assets/holdings.ts';
import { assetKindLabels } from '#core/model/assets/labels.ts';
import { quantityText } from '#core/model/assets/quantity.ts';
import { formatPercent } from '#core/model/format.ts';
import { isHomeCurrency, rialCurrencyId } from '#core/model/money.ts';
import { portfolioProvider } from '#core/money/assets.ts';
import { Amount, KeyFigure, useMoney } from '#core/money/index.ts';
import { Slot } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { assetKindLooks } from '#core/ui/avatars/asset-kinds.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ProgressRing } from '#core/ui/charts/progress-ring.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { HeroHeader } from '#core/ui/pages/hero-header.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { withAlpha } from '#core/ui/theme/color.ts';
import { openPurchaseForm, openSaleForm } from '../open.tsx';
import { showPurchases } from '../portfolio/purchases-sheet.tsx';
import { NavPremiumChip, RiskChip } from '../risk.tsx';
import { buyText, currentValueText, purchasesText, sellText } from '../texts.ts';
import { showHoldingActions } from './holding-actions.ts';

/**
 * Spreads one holding over three parts: its kind, symbol and chips are drawn here, its sums and
 * share of the portfolio in Worth, its buttons in Actions. The category of the type picks both the
 * accent colour and the label from lookup tables, and a missing symbol is dropped before joining,
 * so no lone dot is left. Worth and Actions read the portfolio, the language and the permissions
 * themselves; nothing here keeps state, so the head follows whatever holding it is given.
 */
export function HoldingHeader({ holding }: { holding: Holding }) {
  const t = useTexts();
  const { type } = holding;
  return (
    <HeroHeader accent={assetKindLooks[type.category].color} fallbackRoute="/app/daraei" title={type.name}>
      <TourTarget stepKey="daraei.detail.header">
        <div>
          <div className="flex flex-wrap items-start gap-x-10 gap-y-6 text-label">
            <span>{[t(...assetKindLabels[type.category]), type.symbol].filter(Boolean).join(' • ')}</span>
            <RiskChip type={type} />
            <NavPremiumChip percent={type.hobabPct} />
          </div>
          <Worth holding={holding} />
        </div>
      </TourTarget>
      <TourTarget stepKey="daraei.detail.menu">
        <Actions holding={holding} />
      </TourTarget>
    </HeroHeader>
  );
}

/**
 * Draws the value in rials, the same worth in the currency of the price where that differs, the
 * quantity, and a ring with the share of the portfolio. The button to the purchases appears from
 * two lots on, since a single lot leaves nothing to list.
 */
function Worth({ holding }: { holding: Holding }) {
  const { key, type, lots, quantity, decimals, value } = holding;
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const color = useColors().onHero;
  // Until the portfolio has been read the whole counts as 0, which the next line turns into a
  // share of 0 instead of dividing by it.
  const whole = useAtomValue(portfolioProvider)?.value ?? 0;
  // A percentage from the value and the whole: 30 of 120 gives 25, which the ring gets as 0.25.
  // The check for a whole above 0 prevents NaN or Infinity, and the cap keeps the ring from
  // passing a full turn if the value exceeds the whole, so 130 of 120 gives 100. Below 10 the text
  // asks for one decimal, from 10 on for none, so that small shares stay distinguishable.
  const share = whole > 0 ? Math.min((value / whole) * 100, 100) : 0;
  // A type that names no currency for its price is taken as priced in rials.
  const priceCurrency = type.currentPriceCurrencyId ?? rialCurrencyId;
  // Guards the second amount, and with it the non-null assertion on the price there. The test is
  // against null, so a price of 0 still counts as a price. With 2 units at 50 in a foreign
  // currency the line shows about 100 of that currency below the rials.
  const foreign = type.currentPrice !== null && !isHomeCurrency(priceCurrency);
  return (
    <div className="flex flex-wrap items-center gap-14 pt-12">
      <div className="min-w-0 grow basis-160">
        <p className="text-label-medium opacity-85">{currentValueText(t)}</p>
        <KeyFigure text={money.ofRials(value)} />
        {foreign && (
          <p className="pt-2 text-label opacity-85">
            ≈ <Amount text={money.own(quantity * type.currentPrice!, priceCurrency)} />
          </p>
        )}
        <p className="flex items-center gap-8 pt-10 text-label font-bold">
          {/* On its own colour the face of a kind would not be seen. */}
          {type.icon ? (
            <AssetIcon iconKey={type.icon} kind={type.category} size={24} />
          ) : (
            <Icon name={assetKindLooks[type.category].icon} size={20} />
          )}
          <bdi>{quantityText(quantity, { unit: type.unit, decimals }, language)}</bdi>
        </p>
        {lots.length > 1 && (
          <div className="pt-8">
            <AppButton
              color={color}
              icon="layers"
              label={purchasesText(t, lots.length)}
              onPress={() => void showPurchases(key, { hasPageLink: false })}
              size="xs"
              trailingIcon="chevron_right"
              variant="tertiary"
            />
          </div>
        )}
      </div>
      <ProgressRing color={color} progress={share / 100} trackColor={withAlpha(color, 0.18)}>
        <p className="text-center">
          <span className="block text-title leading-tight font-black">
            {formatPercent(share, language, share < 10 ? 1 : 0)}
          </span>
          <span className="block text-[0.65625rem] font-bold opacity-75">{t('از کل', 'of total', 'من الإجمالي')}</span>
        </p>
      </ProgressRing>
    </div>
  );
}

/**
 * Decides from permissions and lots which buttons appear. The watched number is placed without a
 * check here, while trading and the further actions each have a condition of their own.
 */
function Actions({ holding }: { holding: Holding }) {
  const t = useTexts();
  const permissions = useAtomValue(permissionSetProvider);
  // Shared by the three buttons through spreading. The hook is called here because the buttons are
  // drawn conditionally and hooks may not be; "as const" keeps the variant a literal type instead
  // of widening it to string.
  const look = { color: useColors().onHero, variant: 'tertiary' } as const;
  // The lots run from newest to oldest, so their ids are reversed for the slot to put the oldest
  // first. The reversal works on the array that map has just made; reversing the lots themselves
  // would change the holding that other views share.
  const { typeId, lots } = holding;
  // One permission covers buying and selling alike. Both forms are opened with the type filled in,
  // so a holding without a type id gets neither button.
  const mayTrade = permissions.allows('daraei_create') && typeId !== '';
  // With several lots the menu is offered even to someone who may neither change nor delete; with
  // a single lot one of those two permissions is needed.
  const hasMore = lots.length > 1 || permissions.allows('daraei_update') || permissions.allows('daraei_delete');
  return (
    <div className="flex flex-wrap gap-8 pt-16">
      <Slot
        name="watchedNumber"
        heroColor={look.color}
        // The oldest purchase stands for all: it stays when others are added or merged.
        ids={lots.map(({ purchase }) => purchase.id).reverse()}
        source="daraei_arzesh"
      />
      {mayTrade && (
        <>
          <span className="grow basis-96">
            <AppButton
              {...look}
              fullWidth
              icon="add_shopping_cart"
              label={buyText(t)}
              onPress={() => void openPurchaseForm({ typeId })}
            />
          </span>
          <span className="grow basis-96">
            <AppButton
              {...look}
              fullWidth
              icon="sell"
              label={sellText(t)}
              onPress={() => void openSaleForm({ typeId })}
            />
          </span>
        </>
      )}
      {hasMore && (
        <AppButton
          {...look}
          icon="more_vert"
          iconOnly
          label={t('کارهای بیشتر', 'More actions', 'إجراءات أخرى')}
          onPress={() => void showHoldingActions(holding)}
        />
      )}
    </div>
  );
}
