// What figures assume and leave out, in small print below them.
import { Icon } from '../icons/icon.tsx';

export interface NotesBoxProps {
  /**
   * Each text is also the key of its line, so no note may occur twice.
   */
  notes: readonly string[];
  /** Stands above the notes. */
  headline?: string | undefined;
}

/**
 * Headline and notes are independent: either can stand alone in the box.
 */
export function NotesBox({ notes, headline }: NotesBoxProps) {
  // With neither there would be an empty tinted frame, so nothing is drawn. An empty headline
  // counts as none.
  if (notes.length === 0 && !headline) return null;
  return (
    <div className="flex flex-col gap-6 rounded-16 border border-info/22 bg-info/7 px-14 py-12 text-body text-text-secondary">
      {headline && (
        <p className="flex items-center gap-6 font-bold text-info">
          <Icon name="verified" size={16} />
          {headline}
        </p>
      )}
      {notes.map((note) => (
        <p className="flex items-start gap-8" key={note}>
          <Icon className="mt-3 shrink-0 text-info" name="info_outline" size={15} />
          {note}
        </p>
      ))}
    </div>
  );
}
