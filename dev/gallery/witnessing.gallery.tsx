export { PersonalWitnessing as default } from '@/features/discover/screens/personalWitnessing/PersonalWitnessing'
