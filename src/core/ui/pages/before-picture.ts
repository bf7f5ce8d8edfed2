/**
 * Begins just before the next picture: who asks for places while the page still changes has it laid out twice.
 * @param begin gives what ends it
 * @returns ends it, or lets it not begin
 */
export function beforePicture(begin: () => (() => void) | undefined): () => void {
  let end: (() => void) | undefined;
  const frame = requestAnimationFrame(() => {
    end = begin();
  });
  return () => {
    cancelAnimationFrame(frame);
    end?.();
  };
}
