// The line above a list that finds something in it. What is typed here is no work that could be lost.
import { useTexts } from '#core/state/language.ts';
import { Spoken } from '../messages/say.tsx';
import { AppTextField } from './app-text-field.tsx';
import { useSearchTyping } from './search-typing.ts';

export interface SearchBoxProps {
  value: string;
  onChanged: (text: string) => void;
  /** "Search…" without it. */
  hint?: string;
  autofocus?: boolean;
}

export function SearchBox({ value, onChanged, hint, autofocus }: SearchBoxProps) {
  const t = useTexts();
  const { text, type } = useSearchTyping(value, onChanged);
  return (
    <AppTextField
      autofocus={autofocus}
      clearable
      hint={hint ?? t('جست‌وجو…', 'Search…', 'بحث…')}
      keyboardType="search"
      onChanged={type}
      prefixIcon="search"
      value={text}
    />
  );
}

/** Stands where it has left nothing. The focus is still in its field, so it is said, too. */
export const NoneFound = ({ text }: { text: string }) => (
  <p className="py-32 text-center text-body text-text-muted">
    <Spoken text={text} />
  </p>
);
