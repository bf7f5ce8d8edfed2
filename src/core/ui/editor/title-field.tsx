// The first line of a long text: it stands on the page as its title will, without a frame.
import { useId } from 'react';

export interface TitleFieldProps {
  value: string;
  onChanged: (title: string) => void;
  hint: string;
  /** What is wrong with it. */
  error?: string | undefined;
  /** The text below is next. */
  onDone: () => void;
  isReadOnly?: boolean;
}

export function TitleField({ value, onChanged, hint, error, onDone, isReadOnly = false }: TitleFieldProps) {
  const note = useId();
  return (
    <div>
      <input
        aria-describedby={error && note}
        aria-invalid={!!error}
        aria-label={hint}
        className="w-full bg-transparent text-title leading-[1.55] font-bold text-text-strong caret-primary outline-none placeholder:text-text-muted"
        dir={value ? 'auto' : undefined}
        enterKeyHint="next"
        onChange={(event) => onChanged(event.target.value)}
        onKeyDown={(event) => {
          if (event.key !== 'Enter' || event.nativeEvent.isComposing) return;
          event.preventDefault();
          onDone();
        }}
        placeholder={hint}
        readOnly={isReadOnly}
        value={value}
      />
      {error && (
        <p className="pt-4 text-caption text-danger" id={note} role="alert">
          {error}
        </p>
      )}
    </div>
  );
}
