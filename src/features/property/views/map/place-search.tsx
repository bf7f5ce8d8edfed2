// Finds a province, a city or a district and shows it on the map.
import { useAtomValue } from 'jotai';
import { useEffect, useRef, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { useTexts } from '#core/state/language.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import type { FoundPlace } from '../../logic/places.ts';
import { fewestLetters, placesNamed } from '../../store/place-search.ts';

/** In ms: each letter would be a question to the server. */
const rest = 350;

/**
 * Two states work together: the text follows each letter, while the asked words lag behind and are
 * what the results are fetched for. The results appear only once the asked words have the fewest
 * letters needed.
 */
export function PlaceSearch({ onFound }: { onFound: (place: FoundPlace) => void }) {
  const t = useTexts();
  const [text, setText] = useState('');
  const [asked, setAsked] = useState('');
  const input = useRef<HTMLInputElement & HTMLTextAreaElement>(null);
  // Each change cancels the timer of the one before, so three letters typed 100 ms apart lead to
  // one question, 350 ms after the last. An emptied field does not wait, and its results go at
  // once. The words are trimmed, so a space at the end asks nothing new.
  useEffect(() => {
    const timer = setTimeout(() => setAsked(text.trim()), text ? rest : 0);
    return () => clearTimeout(timer);
  }, [text]);
  // Sets the asked words too, so the results close right away and not with the timer. Leaving the
  // field also puts away a phone's keyboard, which would cover the map.
  const clear = () => {
    setText('');
    setAsked('');
    input.current?.blur();
  };
  return (
    <search className="min-w-0 grow">
      <div className="rounded-12 bg-surface shadow-raised">
        <AppTextField
          clearable
          dense
          hint={t('جست‌وجوی استان، شهر یا محله…', 'Province, city or district…', 'محافظة أو مدينة أو حي…')}
          keyboardType="search"
          onChanged={setText}
          prefixIcon="search"
          ref={input}
          value={text}
        />
      </div>
      {asked.length >= fewestLetters && (
        <div className="mt-8 max-h-340 overflow-y-auto rounded-20 border border-border bg-surface shadow-card">
          <FoundPlaces
            onPick={(place) => {
              tick();
              clear();
              onFound(place);
            }}
            words={asked}
          />
        </div>
      )}
    </search>
  );
}

/**
 * Reads the answer that belongs to these very words, so other words bring their own answer,
 * waiting or failure. A row's key joins kind, parent and name, because places under different
 * parents may share a name.
 */
function FoundPlaces({ words, onPick }: { words: string; onPick: (place: FoundPlace) => void }) {
  const t = useTexts();
  const { value: places, error } = useAtomValue(placesNamed(words));
  if (places?.length) {
    return (
      <ul className="divide-y divide-divider py-4">
        {places.map((place) => (
          <li key={`${place.kind} ${place.parentName} ${place.name}`}>
            <PlaceRow onPress={() => onPick(place)} place={place} />
          </li>
        ))}
      </ul>
    );
  }
  // Neither places nor an error means the answer is still on its way. Past that, an error means
  // the search failed, and an empty list without one means nothing was found.
  const isAsking = !places && !error;
  return (
    <p className="flex items-center gap-10 px-16 py-15 text-caption text-text-muted" role="status">
      {isAsking ? <BusySpinner size={16} /> : <Icon name={error ? 'cloud_off' : 'search_off'} size={18} />}
      {isAsking
        ? t('در حال جست‌وجو…', 'Searching…', 'جارٍ البحث…')
        : error
          ? t('جست‌وجو انجام نشد', 'The search failed', 'تعذّر البحث')
          : t('موردی یافت نشد', 'Nothing found', 'لا نتائج')}
    </p>
  );
}

/**
 * Kinds that are not named here get the city icon in the row below.
 */
const icons: Readonly<Record<string, IconName>> = { province: 'map', village: 'holiday_village' };

/**
 * A province is described by the word for its kind, any other place by the name of its parent.
 * Without a parent name the second line is left out.
 */
function PlaceRow({ place: { name, kind, parentName }, onPress }: { place: FoundPlace; onPress: () => void }) {
  const t = useTexts();
  const detail = kind === 'province' ? t('استان', 'Province', 'محافظة') : parentName;
  return (
    <Button
      className="flex w-full items-center gap-11 px-12 py-9 text-start data-hovered:bg-surface-muted"
      onPress={onPress}
    >
      <IconTile icon={icons[kind] ?? 'location_city'} size={36} />
      <span className="min-w-0 grow">
        <span className="block truncate text-body font-bold">{name}</span>
        {detail && <span className="block truncate text-caption text-text-muted">{detail}</span>}
      </span>
      <Icon className="text-icon-muted" name="north_west" size={15} />
    </Button>
  );
}
