// The figure for which one came: large, on one line, and smaller where its place is too narrow. It is never cut.
import { fitFigure } from '#core/ui/motion/fit-text.ts';
import { Amount } from './amount.tsx';

export interface KeyFigureProps {
  /** As the money writer gave it. */
  text: string;
  /** That of a page or a card, or of one record in a list. */
  of?: 'page' | 'record';
  isCentered?: boolean;
  /** Its colour, as a class. */
  className?: string;
  /** Known to everybody, as a price is: it stays while amounts are hidden. */
  isPublic?: boolean;
}

const looks = { page: 'text-headline font-extrabold', record: 'text-body-large font-extrabold' } as const;

export const KeyFigure = ({ text, of = 'page', isCentered, className = '', isPublic }: KeyFigureProps) => (
  <div className={`w-full ${looks[of]} ${className}`}>
    {/* Another text is measured anew. */}
    <span className={`block ${isCentered ? 'mx-auto' : ''}`} key={text} ref={fitFigure}>
      <Amount isPublic={isPublic} text={text} />
    </span>
  </div>
);
