// What people say in English around money and that says nothing about it; see index.ts.

export const english = {
  helping: `
    might ought could_have would_have should_have gonna wanna gotta lemme gimme kinda sorta outta whatcha innit neednt`,
  deeds: `
    fell_apart fell_off fell_through got_home lost_track lose_track agree allow bother appear avoid bear beat become became belong bet bring brought_up break broke_down break_down burn call carry catch caught choose chose claim complain consider continue cope cross cry dance decide depend
    discover discuss drag dream enjoy exist expect fetch fight fought fit follow force forgive forgave hang hung hate head hide hid hold held hurt intend invite join jump kick knock laugh lead led learn leave
    lie listen lock manage match meet met mention miss_out mix occur offer open pack pass pick pop nip prefer prepare press prevent promise prove pull push quit refuse repeat reply require rush serve shake shook shout
    sing sang sleep slept slip smile spare stay step stick stuck suffer suggest suit taste throw threw tie touch turn use wake woke walk watch wear wore whine moan write wrote_down clean close play marry spread
    popped_out popped_to popped_into popped_down nipped_out nipped_to`,
  degree: `
    only absolutely completely totally fairly pretty quite rather somewhat slightly nearly almost hardly barely extremely super awfully insanely ridiculously incredibly terribly enormously massively loads tons plenty heaps
    loads_of tons_of heaps_of a_load_of a_ton_of bunch a_bunch_of a_whole_lot whole entire entirely fully real literally at_all`,
  manner: `
    honestly frankly basically obviously clearly apparently supposedly seriously hopefully unfortunately fortunately thankfully luckily sadly suddenly slowly easily simply directly personally properly
    accidentally randomly secretly eventually finally anyway anyways anyhow somehow meanwhile moreover furthermore besides_that regularly automatically constantly continually all_the_time once_again
    again sometimes rarely occasionally always forever lately nowadays quick_one real_quick asap`,
  order: `
    firstly secondly thirdly lastly first_of_all at_first at_last afterwards afterward beforehand by_the_way btw fyi`,
  joining: `
    but as within among against along around beside beyond down off past through throughout toward upon via whose very even else nor in_the_end end_up ended_up ending_up ends_up come_to came_to comes_to coming_to
    although though even_though because cause coz cuz bc whereas while whenever wherever whatever whichever whoever whether therefore thus hence however`,
  guesses: `
    certainly definitely probably possibly surely indeed sure for_sure no_doubt presumably likely imo imho tbh ngl idk iirc afaik to_be_honest if_im_honest as_far_as_i_know if_i_remember_right if_i_remember_rightly
    i_mean i_dont_know i_do_not_know dont_know dunno i_dont_remember dont_remember cant_remember i_cant_remember i_forgot i_have_no_idea have_no_idea no_idea no_clue not_sure im_not_sure`,
  cries: `
    yeah yep yup nope nah alright aight fine wow whoa gosh omg lol lmao haha hehe hmm hm_hm erm er uh um ah ugh oof phew damn dammit bloody heck hell blimey crikey jeez yikes ouch oh_no oh_dear oh_god my_god oh_my_god
    goodness thank_god thank_goodness come_on hang_on hold_on wait_a_minute wait_a_sec one_sec one_moment bear_with_me let_me_see lets_see you_see you_know mind_you never_mind`,
  politeness: `
    apologies pardon excuse_me thank_you many_thanks thanks_again thx ty pls plz good_morning good_evening good_afternoon hiya howdy yo bye goodbye see_you see_ya buddy pal darling honey sweetie sir madam mr mrs ms
    would_you_mind do_you_mind if_possible if_you_can if_you_could if_you_dont_mind if_thats_ok if_thats_okay when_you_can help_me help_me_out remind_me_how_much do_you_remember do_you_recall
    can_you_check could_you_check please_check just_check let_me_check double_check can_you_find_out could_you_find_out id_like_to_know`,
  thinking: `
    believe knew known understand understood forgot recall suppose guess guessing assume assuming imagine realise realize realised realized notice noticed hear heard see saw seen seeing look looked looks
    seem seems seemed feel feels felt feeling hope hoping hoped wish wished worry worried worrying wonder wondered thought thinking think figure_out try tried trying ask asked asking asks answer answered
    telling told say said saying says talk talked talking speak spoke mention mentioned explain explained confirm help helped helping happen happened happens happening wait waited waiting sit sitting
    stand standing kept keeps begin began begun`,
  feelings: `
    afraid scared confused confusing bored boring tired annoyed annoying angry happy glad sad upset surprised surprising shocked shocking stressed stressful busy anxious nervous embarrassed embarrassing
    interested interesting exciting excited disappointed frustrated frustrating`,
  opinions: `
    good bad great nice lovely terrible awful horrible crazy insane mad wild ridiculous silly stupid funny weird fair reasonable right wrong true simple easy hard tough difficult important urgent obvious
    amazing awesome fantastic perfect brilliant`,
  matters: `
    problem issue matter matters fact in_fact truth opinion advice mind in_mind nightmare joke mess chaos clue situation story deal big_deal point`,
  pointing: `
    myself yourself himself herself itself ourselves yourselves themselves everyone everybody such`,
};

/** These tell something, and are never a Persian name that merely sounds like them. */
export const englishThings =
  'train trains ring rings shop shops near many turn fold pass press pull ripple clean close care driver trip loan wrong other others';

/** Whatever the household calls its things, these only help. Times, numbers and what turns a sentence round never stand here. */
export const englishHelping = {
  littleWords: `
    the a an of in on to for with at by from up into onto out about across towards out_of so and also too then between till til that both together with_them of_it of_them all_of_it for_it for_them
    after_that one each any some another each_time kind sort way amount_of`,
  personsAndPointing: `
    my me i it you us our we he she his her they them their ours mine yours theirs its this these those there here own_it anywhere anyone anybody someone somebody something anything thing things stuff`,
  verbs: `
    could is are was were do did does have has had been be am make made making being get_to got_to take took taken would need just will shall may_i did_we get_an idea going_on keep im ive id ill theyre
    youre weve theyve youve shell theyll itll youll hes shes thats theres heres lets does_it_come does_it come_to comes_to worked_out do_we_need do_i_need we_need i_need visit renewing renewal`,
  politeness: `
    please hi hello hey thanks cheers mate love ta dear sorry oops oh ok okay okay_so yes no well please_tell please_can`,
  askingAndTelling: `
    tell show give_me let know like say want tell_me_about could_you can_you would_you how_about wondering wondering_if just_checking curious question quick quick_question quickly i_think i_guess
    i_reckon reckon im_not_sure maybe perhaps`,
  howMuchAndWhen: `
    much really ever actually currently now right_now far so_far already yet still lot lots bit roughly approximately exactly only_just over_all that_much in_the_end at_the_moment these_days recently
    altogether_now there_now`,
  moneyAsSuch: `
    toman tomans money dosh company employer job`,
};
