// An amount in the digits and the reading direction of the language, whatever stands around it.
import { localizedDigits } from '#core/model/format.ts';
import { useLanguage } from '#core/state/language.ts';

export interface AmountProps {
  /** As a formatter wrote it. */
  text: string;
  id?: string;
  className?: string;
}

export function Amount({ text, id, className = '' }: AmountProps) {
  const language = useLanguage();
  return (
    <span className={`[unicode-bidi:isolate] ${className}`} id={id}>
      {localizedDigits(text, language)}
    </span>
  );
}
