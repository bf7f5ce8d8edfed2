// The sheet in which a person chooses the icon of a record: a search box and the icons by subject.
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '../icons/icon.tsx';
import { AppSheetFrame } from '../messages/sheet-frame.tsx';
import { showAppSheet } from '../messages/sheets.ts';
import { GroupHeading } from '../pages/headings.tsx';
import { tick } from '../theme/motion.ts';
import { tintOf } from '../theme/palette.ts';
import { type IconGroup, iconGroups } from './icon-groups.ts';
import { iconFromKey } from './icon-keys.ts';
import { NoneFound, SearchBox } from './search-box.tsx';

export interface IconPickerOptions {
  /** The key that the record holds now. */
  currentKey: string;
  accentColor: string;
}

/**
 * The sheet's `close` serves as `onPicked`, so a tap on an icon both ends the sheet and settles
 * the promise with its key. Undefined means that nothing was chosen.
 */
export const showIconPickerSheet = ({ currentKey, accentColor }: IconPickerOptions): Promise<string | undefined> =>
  showAppSheet<string>((close) => (
    <IconPickerSheet accentColor={accentColor} currentKey={currentKey} onPicked={close} />
  ));

function IconPickerSheet(props: IconPickerOptions & { onPicked: (key: string) => void }) {
  const t = useTexts();
  const [query, setQuery] = useState('');
  // Worked out anew from the query at each drawing; there is no second state to keep in step.
  const groups = findIcons(query);
  const searchText = t('جست‌وجوی آیکن…', 'Search icon…', 'البحث عن أيقونة…');
  return (
    <AppSheetFrame title={t('انتخاب آیکن', 'Choose icon', 'اختيار الأيقونة')}>
      <SearchBox hint={searchText} onChanged={setQuery} value={query} />
      {groups.map(({ title, icons }) => (
        <section key={title[1]}>
          <div className="pt-14 pb-8">
            <GroupHeading>{t(...title)}</GroupHeading>
          </div>
          <div className="grid grid-cols-[repeat(auto-fill,--spacing(48))] justify-between gap-8">
            {Object.entries(icons).map(([key, [persian, arabic]]) => (
              <IconTile iconKey={key} key={key} label={t(persian, key.replaceAll('-', ' '), arabic)} {...props} />
            ))}
          </div>
        </section>
      ))}
      {groups.length === 0 && <NoneFound text={searchText} />}
    </AppSheetFrame>
  );
}

interface IconTileProps extends IconPickerOptions {
  iconKey: string;
  label: string;
  onPicked: (key: string) => void;
}

function IconTile({ iconKey, label, currentKey, accentColor, onPicked }: IconTileProps) {
  const icon = iconFromKey(iconKey);
  // Compares the icons and not the keys, because a record may hold another form of key: '13' and
  // 'home' can mean the same picture. If several keys lead to one icon, each of their tiles is
  // marked.
  const selected = icon === iconFromKey(currentKey);
  return (
    <button
      aria-label={label}
      aria-pressed={selected}
      className={`grid size-48 place-items-center rounded-12 ${selected ? 'border-[1.5px]' : 'bg-surface-muted text-icon-muted'}`}
      onClick={() => {
        tick();
        onPicked(iconKey);
      }}
      style={
        selected ? { background: tintOf(accentColor, 16), borderColor: accentColor, color: accentColor } : undefined
      }
      type="button"
    >
      <Icon name={icon} size={22} />
    </button>
  );
}

/** The groups with the icons that a search leaves; empty groups are left out. */
export function findIcons(query: string): readonly IconGroup[] {
  // Only the query is put into this form. Keys and search words are compared as they are stored,
  // so they must be in small letters and without half-spaces to be found.
  const wanted = withoutHalfSpaces(query.trim().toLowerCase());
  if (!wanted) return iconGroups;
  // A key or a single search word may contain the query anywhere, so 'car' also finds
  // 'cart-shopping'. A query with a space, like 'پس انداز', fits no single word and needs
  // `phraseFits`, which joins the words first. Its limit of more than four characters keeps short
  // queries from matching across the seam of two words.
  const fits = ([key, [, , words = '']]: [string, IconGroup['icons'][string]]) =>
    key.includes(wanted) || words.split(' ').some((word) => word.includes(wanted)) || phraseFits(words, wanted);
  // Builds new groups and leaves `iconGroups` as it is, since an empty query hands out that very
  // list.
  return iconGroups
    .map(({ title, icons }) => ({ title, icons: Object.fromEntries(Object.entries(icons).filter(fits)) }))
    .filter(({ icons }) => Object.keys(icons).length > 0);
}

const withoutHalfSpaces = (text: string) => text.replaceAll('\u200c', '');

/** "پس‌انداز", "پس انداز" and "پسانداز" are one word to whoever types them. */
const phraseFits = (words: string, wanted: string) =>
  wanted.length > 4 && words.replaceAll(' ', '').includes(wanted.replaceAll(' ', ''));
