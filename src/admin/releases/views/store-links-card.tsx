// Where the buttons of the stores lead, for all releases at once.
import { useAtomValue, useSetAtom } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { AnswerView } from '#core/live/answer-view.tsx';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { type StoreLink, storeLinksProvider } from '../store/store-links.ts';
import { AddressText } from './address-text.tsx';
import { showStoreLinkSheet } from './store-link-sheet.tsx';
import { ways, whoSees } from './texts.ts';

/**
 * Hands the state of the answer to AnswerView, which calls the function inside it with the stores
 * once there are some to draw. A press on a row opens the sheet for that one link.
 */
export function StoreLinksCard() {
  const t = useTexts();
  // The same provider is used in two ways: reading it gives the answer as it stands, and writing
  // 'now' to it asks for a new one, which is what the retry button does.
  const links = useAtomValue(storeLinksProvider);
  const renew = useSetAtom(storeLinksProvider);
  // Store addresses go by the same right as editing a release. It is read as a live value, so the
  // rows follow a change of rights while the card is on screen.
  const mayEdit = useAtomValue(permissionSetProvider).allows('android_version_update');
  // Without the right, a row gets undefined in place of a handler and serves for reading. The
  // store is the key of its row, so it must occur once in the list.
  return (
    <TitledCard
      accentIcon
      icon="storefront"
      subtitle={t(
        'آدرسی که دکمه‌ی «کافه‌بازار» و «مایکت» در همه‌ی نسخه‌ها باز می‌کند. روشن یا خاموش بودنِ هر فروشگاه را روی خودِ هر نسخه تعیین کنید.',
        'The address the “Cafe Bazaar” and “Myket” buttons open in every version. Turn each store on or off on the version itself.',
        'العنوان الذي يفتحه زرّا «كافه بازار» و«مايكت» في كل الإصدارات. شغّل أو أوقف كل متجر من الإصدار نفسه.',
      )}
      title={t('لینک فروشگاه‌ها', 'Store links', 'روابط المتاجر')}
    >
      <AnswerView
        notOfferedText={t('لینک فروشگاه‌ها', 'Store links', 'روابط المتاجر')}
        onRetry={() => void renew('now')}
        snapshot={links}
      >
        {(stores) => (
          <div className="flex flex-col gap-10">
            {stores.map((link) => (
              <StoreRow
                key={link.store}
                link={link}
                onPress={mayEdit ? () => void showStoreLinkSheet(link) : undefined}
              />
            ))}
          </div>
        )}
      </AnswerView>
    </TitledCard>
  );
}

/**
 * The handler must be named even when it is undefined, so a caller cannot leave it out by mistake.
 * Its presence decides both whether the card can be pressed and whether the arrow shows, which
 * keeps the two in step.
 */
function StoreRow({ link, onPress }: { link: StoreLink; onPress: (() => void) | undefined }) {
  const t = useTexts();
  // Whether an address is custom comes with the link and is not worked out by comparing addresses
  // here.
  const { store, url, isCustom } = link;
  // Icon and name come from the table that the release rows use too, so a store looks the same in
  // both places.
  const { icon, name } = ways[store];
  // The arrow is mirrored for languages that run from right to left, where forward points to the
  // left. The chip marks a custom address, while the default gets plain muted text, so that a
  // departure from the usual stands out.
  return (
    <AppCard
      onPress={onPress}
      padding="flex flex-wrap items-center gap-x-12 gap-y-8 p-12"
      raised={false}
      variant="soft"
    >
      <IconTile icon={icon} size={36} />
      <div className="min-w-0 flex-1 basis-[8rem]">
        <p className="flex flex-wrap items-center gap-6 text-body font-bold">
          {t(...name)}
          {isCustom ? (
            <StatusChip label={t('سفارشی', 'Custom', 'مخصص')} variant="info" />
          ) : (
            <span className="text-caption font-normal text-text-muted">{t('پیش‌فرض', 'Default', 'افتراضي')}</span>
          )}
        </p>
        <AddressText>{url}</AddressText>
        <p className="text-caption text-text-muted">{t(...whoSees(store))}</p>
      </div>
      {onPress && <Icon className="text-text-muted rtl:-scale-x-100" name="chevron_right" size={20} />}
    </AppCard>
  );
}
