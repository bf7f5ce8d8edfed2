// The ways in which people get a release, in the order of the buttons that they see.
import { useAtomValue } from 'jotai';
import { localizedDigits } from '#core/model/format.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { DownloadLink, Release } from '#core/model/records/release.ts';
import { linkErrorOf, linkKindOf, mostLinks } from '#core/model/releases.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { AppSwitch } from '#core/ui/fields/switch-row.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { Labelled, type OwnFieldProps } from '../../../common/index.ts';
import { pagesOf, storeLinksProvider } from '../../store/store-links.ts';
import { AddressText } from '../address-text.tsx';
import { AudienceLine } from '../audience-line.tsx';
import { noFileYet, wayOf, whoSees } from '../texts.ts';
import { addOption, changeOption } from './option-actions.ts';
import { linkErrorTexts } from './option-sheet.tsx';

export const optionsName: TextTriple = ['راه‌های دریافت', 'Download options', 'طرق التنزيل'];

/**
 * Holds no state of its own: each action makes a whole new list from the record's links and hands
 * it to change. The order of that list is the order of the rows.
 */
export function DownloadOptionsField({ record: release, change }: OwnFieldProps<Release>) {
  const t = useTexts();
  const { downloadLinks } = release;
  // Undefined means that the person turned back, and changes nothing. An empty list is truthy, so
  // removing the last option still gets through.
  const set = (links: readonly DownloadLink[] | undefined) => links && change({ downloadLinks: links });
  // The audience line is told that the release is active whatever its switch says, so it shows
  // whom these options would reach. It reads the edited record and so follows each change of the
  // list.
  return (
    <Labelled label={t(...optionsName)}>
      <div className="flex flex-col items-start gap-8">
        {downloadLinks.length === 0 && (
          <p className="text-caption text-text-muted">
            {t('هنوز راه دریافتی اضافه نشده', 'No download options yet', 'لا توجد طرق تنزيل بعد')}
          </p>
        )}
        {downloadLinks.map((link, place) => (
          <OptionRow
            hasFile={release.apkAttachmentId !== null}
            // biome-ignore lint/suspicious/noArrayIndexKey: a row holds nothing of its own
            key={place}
            link={link}
            onPress={async () => set(await changeOption(downloadLinks, place))}
            onToggled={(enabled) => set(downloadLinks.with(place, { ...link, enabled }))}
            place={place}
          />
        ))}
        <AppButton
          disabled={downloadLinks.length >= mostLinks}
          icon="add"
          label={t('افزودن راه دریافت', 'Add download option', 'إضافة طريقة تنزيل')}
          onPress={async () => set(await addOption(downloadLinks))}
          variant="ghost"
        />
        <AudienceLine isActive release={release} />
      </div>
    </Labelled>
  );
}

interface OptionRowProps {
  link: DownloadLink;
  /**
   * Counted from 0; the row shows it from 1.
   */
  place: number;
  /**
   * Whether the release has an installation file attached; it matters only to an option of the
   * kind apk.
   */
  hasFile: boolean;
  onPress: () => void;
  onToggled: (enabled: boolean) => void;
}

function OptionRow({ link, place, hasFile, onPress, onToggled }: OptionRowProps) {
  const t = useTexts();
  const language = useLanguage();
  // Until the links have been loaded, pagesOf gives the usual store pages, so a store's row has an
  // address from the start.
  const pages = pagesOf(useAtomValue(storeLinksProvider).value);
  const kind = linkKindOf(link.kind);
  const { icon, name } = wayOf(link);
  // A label of nothing but spaces counts as empty, and the name of the way stands in for it. The
  // switch bears the same title.
  const title = link.label.trim() || t(...name);
  // The two stores share one page for all releases, so their address comes from the store links
  // and not from the option. Other kinds show their own url; when that is blank, the line is left
  // out.
  const address = kind === 'bazaar' || kind === 'myket' ? pages[kind] : link.url.trim();
  const error = linkErrorOf(link);
  // Up to two warnings can stand together. The missing file is mentioned only while the option is
  // turned on, but an error in the title or address shows even when it is off. The English text
  // serves as the key of each warning in the list.
  const warnings: readonly TextTriple[] = [
    ...(kind === 'apk' && link.enabled && !hasFile ? [noFileYet] : []),
    ...(error ? [linkErrorTexts[error]] : []),
  ];
  // The card opens the actions for the option, while the switch on it turns the option on or off
  // without a sheet.
  return (
    <div className="w-full">
      <AppCard
        onPress={onPress}
        padding="flex flex-wrap items-center gap-x-12 gap-y-8 p-12"
        raised={false}
        variant="soft"
      >
        <IconTile icon={icon} size={36} tone={link.enabled ? 'primary' : 'textMuted'} />
        <div className="min-w-0 flex-1 basis-[8rem]">
          <p className={`text-body font-bold wrap-anywhere ${link.enabled ? '' : 'text-text-muted'}`}>
            {localizedDigits(`${place + 1}. `, language)}
            <bdi>{title}</bdi>
          </p>
          {address && <AddressText>{address}</AddressText>}
          <p className="text-caption text-text-muted">{t(...whoSees(kind))}</p>
          {warnings.map((warning) => (
            <p className="flex items-center gap-4 text-caption font-semibold text-warning" key={warning[1]}>
              <Icon name="warning_amber" size={13} />
              {t(...warning)}
            </p>
          ))}
        </div>
        <AppSwitch label={title} onChanged={onToggled} value={link.enabled} />
      </AppCard>
    </div>
  );
}
