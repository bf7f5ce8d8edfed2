/*
 * Draws a bubble with three dots that start to breathe after 0, 200 and 400 ms, so the movement
 * travels from left to right, and gives them one translated label for screen readers.
 */
import { useTexts } from '#core/state/language.ts';

/** The other side is writing. */
export function TypingDots() {
  const t = useTexts();
  return (
    <div className="flex pt-8" dir="ltr">
      <span
        aria-label={t('در حال نوشتن', 'Typing', 'يكتب الآن')}
        className="flex gap-5 rounded-20 rounded-bl-8 border border-divider bg-surface px-14 py-12"
        role="img"
      >
        {[0, 1, 2].map((dot) => (
          <span
            className="size-7 animate-breathe rounded-full bg-text-muted"
            key={dot}
            style={{ animationDelay: `${dot * 200}ms` }}
          />
        ))}
      </span>
    </div>
  );
}
