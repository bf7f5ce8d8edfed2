// The names by which the pages and the steps of the guided tour mean the same control, field or event. Types only: a
// misspelt name does not compile, and nothing of this list is loaded.

/** By where they stand, several with blanks between. */
interface Names {
  aghsat: 'card fab filters hero upcoming';
  'aghsat.cta': 'create';
  'aghsat.page': 'headerActions rowTapped tabs';
  'aghsat.form':
    | 'type title totalAmount currency account installmentCount eachInstallment firstDueDate paidBefore'
    | 'description dueReminder autoTransaction';
  'aghsat.detail': 'header menu nextDue pay payments tabs';
  'aghsat.detail.tab': 'summary schedule analysis';
  'aghsat.detail.schedule': 'list row';
  'aghsat.detail.analysis': 'freedom gold payoff value';
  budget: 'fab hero list suggest';
  'budget.cta': 'create';
  'budget.page': 'attention composition help month';
  'budget.form': 'category amount currency active temporary';
  building: 'fab';
  'building.cta': 'create';
  'building.page': 'headerActions pendingPayments row rowTapped';
  'building.form': 'name address plaque type unitCount floorCount parking description';
  'building.detail': 'header fund tabs myCharge declarePay leave';
  'building.detail.tab': 'units finance';
  'building.detail.units': 'list add';
  'building.detail.finance': 'recurring categories transactions';
  cat: 'fab tabs';
  chek: 'fab';
  'chek.cta': 'create';
  'chek.page': 'filters forecast help row rowTapped side summary';
  'chek.form': 'type amount date bank shomare sayad tarafName tarafMobile hesabBanki category yadavari description';
  'chek.detail': 'header due menu pay';
  daraei: 'fab';
  'daraei.cta': 'create';
  'daraei.page': 'composition explain headerActions listRow rowTapped summary';
  'daraei.composition': 'tileTapped';
  'daraei.form': 'type typeSearch pickerOpened typeSelected meghdar price currency date account description';
  'daraei.detail': 'header chart menu overview';
  dong: 'fab hero';
  hadaf: 'fab recovery';
  'hadaf.cta': 'create';
  'hadaf.page': 'help item rowTapped suggestions tabs';
  'hadaf.form': 'onvan unit unitSelected meghdar date icon reminder description';
  'hadaf.detail': 'header ledger menu pay';
  hesab: 'fab';
  'hesab.cta': 'create';
  'hesab.form': 'name card balance otp color';
  home: 'accounts balance fab layout quick txns';
  recurring: 'fab';
  'recurring.cta': 'create';
  'recurring.page': 'help hero item suggestions';
  'recurring.form':
    | 'type name amount amountMode currency category account interval startDate endDate confirmMode'
    | 'description';
  reports: 'breakdown period';
  settings: 'security';
  sms: 'tabs';
  sync: 'queue status';
  'transaction.cta': 'create';
  'transaction.page': 'headerActions row';
  'transaction.form': 'type description amount category categorySearch categoryCreate categorySelected account date';
  txn: 'daygroup fab search';
}

type Words<Text extends string> = Text extends `${infer First} ${infer Rest}` ? First | Words<Rest> : Text;

export type TourNames<Place extends keyof Names> = Words<Names[Place]>;

/** The forms, each of which also has its buttons, its pages and the moment when it is saved. */
export type TourForm = Extract<keyof Names, `${string}.form`>;

export type TourKey =
  | { [Place in keyof Names]: `${Place}.${TourNames<Place>}` }[keyof Names]
  | `${TourForm}.${'save' | 'saved' | 'wizardNext' | `page.${number}`}`
  /** A card of home by its id. */
  | `home.widget.${string}`;
