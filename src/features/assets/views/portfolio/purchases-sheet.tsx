// The purchases of one asset, each with what is left of it.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { type Holding, lotWorth, partText } from '#core/model/assets/holdings.ts';
import type { Lot } from '#core/model/assets/positions.ts';
import { dust, unitLabel } from '#core/model/assets/quantity.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { readAmount } from '#core/model/money.ts';
import { words } from '#core/model/words.ts';
import { holdingProvider } from '#core/money/assets.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { PurchaseSwipe } from '../deals/purchase-swipe.tsx';
import { openHolding, openPurchase } from '../open.tsx';

/**
 * Opens a sheet with the purchases of one holding, found by its key. The sheet follows the holding
 * while it is open, so it shows changes as they happen and turns to a short notice once nothing is
 * left. Each PurchaseRow works out the worth of its own purchase with lotWorth and can open it for
 * editing. Callers can leave out the link to the asset's page with hasPageLink.
 */
export const showPurchases = (holdingKey: string, { hasPageLink = true } = {}) =>
  showAppSheet<void>(() => <PurchasesSheet hasPageLink={hasPageLink} holdingKey={holdingKey} />);

function PurchasesSheet({ holdingKey, hasPageLink }: { holdingKey: string; hasPageLink: boolean }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const close = useCloseSheet();
  const holding = useAtomValue(holdingProvider(holdingKey));
  // Tells whether there is anything to list and also supplies the id for the page link. It is
  // undefined both for a missing holding and for one without purchases, so the footer and the list
  // disappear together.
  const [first] = holding?.lots ?? [];
  const name = holding?.type.name ?? '';
  return (
    <AppSheetFrame
      footer={
        hasPageLink &&
        first && (
          <AppButton
            fullWidth
            label={t('صفحه‌ی این دارایی', 'Page of this asset', 'صفحة هذا الأصل')}
            onPress={() => {
              // The sheet is closed before the page opens. The page is addressed by the id of the
              // first purchase, as openHolding takes a purchase and not the key of the holding.
              close();
              openHolding(first.purchase.id);
            }}
            trailingIcon="chevron_right"
            variant="tertiary"
          />
        )
      }
      title={t(`خریدهای ${name}`, `${name} purchases`, `مشتريات ${name}`)}
    >
      {holding && first ? (
        <>
          {holding.averageCost !== null && (
            <p className="mb-12 flex flex-wrap items-center justify-between gap-8 rounded-12 bg-surface-muted px-14 py-10 text-body">
              {t('میانگین قیمت واحد', 'Average unit price', 'متوسط سعر الوحدة')}
              <span className="font-bold">
                <Amount text={money.ofRials(holding.averageCost)} /> / {unitLabel(holding.type.unit, language)}
              </span>
            </p>
          )}
          {holding.lots.map((lot) => (
            <PurchaseRow holding={holding} key={lot.purchase.id} lot={lot} />
          ))}
        </>
      ) : (
        <p className="py-24 text-center text-body text-text-muted">
          {t('از این دارایی چیزی نمانده است.', 'You no longer hold any of this asset.', 'لم يبقَ شيء من هذا الأصل.')}
        </p>
      )}
    </AppSheetFrame>
  );
}

function PurchaseRow({ lot, holding }: { lot: Lot; holding: Holding }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // Without this permission the row still shows all its figures, but a tap on it does nothing.
  const mayUpdate = useAtomValue(permissionSetProvider).allows('daraei_update');
  // The quantity is what is left of the purchase, not what was bought. The unit price shown below
  // is cost divided by this quantity: a cost of 600 for 3 remaining units reads as 200 each. A
  // null cost leaves the price out and keeps the date.
  const { purchase, quantity, cost } = lot;
  const { value, profitPercent } = lotWorth(lot, holding);
  // The amount that was originally bought, read from the record. It is mentioned when it exceeds
  // the remainder by at least dust: 10 bought and 4 left adds "left of 10", while a smaller
  // difference counts as nothing sold and is not shown.
  const bought = readAmount(purchase.meghdar);
  const boughtText = partText(bought, holding, language);
  // A purchase without a date gets the words for that instead of an empty spot, so the line still
  // has something before the price.
  const date = purchase.tarikhKharid ? formatJalaliDateLong(purchase.tarikhKharid, language) : t(...words.noDate);
  return (
    <PurchaseSwipe onPress={mayUpdate ? () => void openPurchase(purchase) : undefined} purchase={purchase}>
      <div className="flex flex-wrap items-center gap-x-12 gap-y-2 rounded-16 border border-border px-14 py-10">
        <span className="min-w-0 grow">
          <bdi className="block text-body font-bold">{partText(quantity, holding, language)}</bdi>
          {/* Whoever compares it with the shop's bill finds that figure, too. */}
          {bought - quantity >= dust && (
            <span className="block text-caption text-text-muted">
              {t(`مانده از ${boughtText}`, `left of ${boughtText}`, `المتبقي من ${boughtText}`)}
            </span>
          )}
          <span className="block text-caption text-text-muted">
            {date}
            {cost !== null && (
              <>
                {' • '}
                <Amount text={money.ofRials(cost / quantity)} />
              </>
            )}
          </span>
        </span>
        <span className="flex flex-col items-end gap-2">
          <Amount className="text-body font-bold" text={money.ofRials(value)} />
          <DeltaBadge compact percent={profitPercent} />
        </span>
      </div>
    </PurchaseSwipe>
  );
}
