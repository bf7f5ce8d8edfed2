// Paths with ids in them: apiPath`/aghsat/confirm/${id}`. Ids also come from links, and none may lead elsewhere.

export const apiPath = (texts: TemplateStringsArray, ...segments: readonly string[]) =>
  String.raw({ raw: texts }, ...segments.map(encodeSegment));

function encodeSegment(segment: string) {
  // Browsers read these two as steps in the path, encoded or not.
  if (segment === '.' || segment === '..') throw new TypeError('a path segment may not be dots alone');
  return encodeURIComponent(segment);
}
