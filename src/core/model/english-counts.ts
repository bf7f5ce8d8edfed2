// English has a form of its own for one: texts write the plural after a number, and this makes "1 loans are" into "1 loan
// is".

const nouns =
  'accounts|alerts|areas|assets|attempts|balances|budgets|calls|categories|changes|characters|chars|cheques|codes|cohorts|commitments|currencies|days|debts|deposits|devices|digits|dues|entries|errors|events|expenses|files|floors|goals|hours|installments|invites|items|jobs|lines|listings|loans|logs|members|messages|minutes|months|notifications|numbers|occurrences|parts|payments|people|permissions|photos|points|problems|properties|proposals|purchases|questions|ratings|recipients|records|requests|rows|runs|seconds|senders|services|sessions|shares|steps|subcategories|subscriptions|tables|texts|tickets|times|tools|transactions|transfers|turns|units|users|uses|values|versions|views|weeks|widgets|words|years';
const verbs: Readonly<Record<string, string>> = {
  are: 'is',
  were: 'was',
  have: 'has',
  'aren’t': 'isn’t',
  'weren’t': 'wasn’t',
  'haven’t': 'hasn’t',
};

/** What is told apart by numbers, as in "Week 1 expenses". */
const numbered =
  '[Dd]ay|[Gg]roup|[Ii]tem|[Ll]evel|[Mm]onth|[Pp]art|[Pp]hase|[Pp]roject|[Ss]tep|[Tt]erm|[Uu]nit|[Ww]eek|[Yy]ear';

/**
 * Not the end of a larger number. Up to two words may describe the noun. In quotation marks stands what people named
 * themselves: that is passed over.
 */
const one = new RegExp(
  `“[^”]*”|(?<![\\d.,:/]|\\b(?:${numbered}) )1 (?<described>(?:(?!(?:of|to|in|and) )[a-z-]+ ){0,2}?)(?<noun>${nouns})\\b(?<still> still(?= (?:are|have) ))?(?: (?<verb>${Object.keys(verbs).join('|')})(?![a-z’']))?`,
  'g',
);

const singularOf = (noun: string) => (noun === 'people' ? 'person' : noun.replace(/ies$/, 'y').replace(/s$/, ''));

export const withEnglishCounts = (text: string): string =>
  text.replace(one, (found, described: string, noun?: string, still = '', verb?: string) =>
    noun ? `1 ${described}${singularOf(noun)}${still}${verb ? ` ${verbs[verb]}` : ''}` : found,
  );
